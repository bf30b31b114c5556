#include "input/InputFixture.h"

#include "core/ITabTranslation.h"
#include "model/TUserSettings.h"
#include "views/TPopUp_Control.h"

InputFixture::InputFixture() {
    ReadFamilies();
    gDialogs = std::make_unique<TDialogs>();
    gTabTranslation = CreateTabTranslation();
    gTabTranslation->Initialize({[] { return TApplicationType::AtLin; }, [] { return true; }, [] { return true; }});
    gGlobalParam = std::make_unique<TGLOBALPARAM>();
    gGlobalParam->TabGui = &Tabs;
    gNavigation = &fNavigation;
    gPopUpControl = std::make_unique<TPopUp_Control>(Window);
    gCommonInputManager = TInputManagerFactory::CreateCommonInputManager();
    gInputManager = TInputManagerFactory::CreateLinInputManager();
    gBroker->meldeAn(&Window, [this](const TMessage& aMessage) { Dispatch(aMessage); });
    Window.resize(1000, 600);
    Window.show();
    Window.activateWindow();
    (void)QTest::qWaitForWindowActive(&Window);
}

InputFixture::~InputFixture() {
    TFrameManager::Release(gSubFrame);
    TFrameManager::Release(gMainFrame);
    gBroker->meldeAb(&Window);
    gPopUpControl.reset();
    gResultFilterInputManager.reset();
    gInputManager.reset();
    gCommonInputManager.reset();
    gNavigation = nullptr;
    gGlobalParam.reset();
    gTabTranslation.reset();
    gDialogs.reset();
}

void InputFixture::Dispatch(const TMessage& aMessage) {
    const QString value = QString::number(aMessage.Value, 'g', 12);
    fSent +=
        QString("%1=%2")
            .arg(aMessage.Id)
            .arg(aMessage.Text.isEmpty() ? value : aMessage.Text + (aMessage.Value != 0 ? '/' + value : QString()));
    using M = TMotionTask;
    static const QHash<int, TInputValue M::*> task{
        {msgSetAssemblyPosAxial, &M::AssemblyPosAxial}, {msgSetMovedMass, &M::MovedMassMax},
        {msgSetUsableLength, &M::UsableLength},         {msgSetRepetitionAccuracy, &M::RepetitionAccuracy},
        {msgSetExternalForce, &M::ExternalForceMaxAbs}, {msgSetMassDistanceY, &M::MassDistanceYAxis}};
    if (const auto input = task.value(aMessage.Id)) (gMotionTask_Input.get()->*input).Value = aMessage.Value;
    if (aMessage.Id == msgSetTotalTimeLimit) gUserSettings_Input->TotalTime.Value = aMessage.Value;

    using enum TInputCategory;
    static const QHash<TInputCategory, int F::*> filter{{IcAxisTechnologyMain, &F::AxisTechnology},
                                                        {IcAxisTechnologySpindle, &F::SpindleTechnologyType},
                                                        {IcGuideDesign, &F::GuideDesign},
                                                        {IcProductFamiliesAxis, &F::AxisProdFamily},
                                                        {IcProductFamilyMotorAC, &F::MotorProdFamilyAC},
                                                        {IcProductFamilyMotorST, &F::MotorProdFamilyST},
                                                        {IcProductFamiliesControllerAC, &F::ControllerProdFamilyAC},
                                                        {IcMotorTechnology, &F::MotorTechnology},
                                                        {IcBrake, &F::MotorBrake},
                                                        {IcProductStateCore, &F::ProductStateRb}};
    F& input = gPopUpControl->IsOpened_ResultPopUp() ? *gProductFilter_Res : *gProductFilter_Input;
    if (aMessage.Id == msgReplayFilterValue)
        if (const auto member = filter.value(TInputCategory(int(aMessage.Value))))
            input.*member = aMessage.Text.toInt();
    if (aMessage.Id == msgSetMotorFamilyST) input.MotorProdFamilyST = int(aMessage.Value);
    if (aMessage.Id == msgSetAxisFamily) input.AxisProdFamily = int(aMessage.Value);
}

void InputFixture::Type(TVantoEdit& aEdit, const QString& aText) {
    aEdit.setFocus();
    aEdit.Edit().selectAll();
    if (aText.isEmpty())
        QTest::keyClick(&aEdit.Edit(), Qt::Key_Delete);
    else
        QTest::keyClicks(&aEdit.Edit(), aText);
}

void InputFixture::Click(TRbCbButtonList& aList, int aItem) {
    auto* item = aList.GetItem(aItem);
    QTest::mouseClick(item, Qt::LeftButton, {}, QPoint(8, item->height() / 2));
}
