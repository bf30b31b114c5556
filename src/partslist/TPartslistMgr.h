#pragma once

#include "core/TAGenericObserver.h"
#include "interfaces/IPartslistMgr.h"
#include "partslist/TAccessoriesManager.h"
#include "partslist/TOrderCodeReader.h"

// Builds and keeps the parts list of the selected system (gPartsList): which parts it has, in which order, with which
// order codes. The current row of Zd_Result and the component tables that follow it decide.
class TPartslistMgr : public IPartslistMgr {
public:
    TPartslistMgr();
    void Reset();

    // ---- the whole list: TPartslistMgr_Build.cpp
    void CreatePartsList();  // into the empty list
    void WritePartsList();
    void UpdateExternalGuide();
    void CheckExternalGuide_AdditionalPartsListItem(IPartsListItem& aItem, const IPartsListItem& aOption);
    bool IsAnActuatorPA(const TPARTSLISTITEM* aItem, const QString& aProductFamilyName) override;

    // ---- its items
    void AddPartslistItem(const std::shared_ptr<IPartsListItem>& aItem, int aItemIndex);  // below 0: at the end
    void DeletePartslistItem(const std::shared_ptr<IPartsListItem>& aItem);
    static std::shared_ptr<IPartsListItem> CreatePartsListItemFrom(const IPartsListItem& aItem);
    void ReplacePartsListItemWith(IPartsListItem& aItem, const IPartsListItem& aOption, bool aIsAccessoriesList);
    void AdaptUnitOfMeasure(TUnitOfMeasure aUnitOfMeasure);
    void SetSelectedRow(int aSelectedRow);  // of the grid that is shown, from 1
    int EnableFilterAndGetSelectedRow();
    std::shared_ptr<IPartsListItem> GetSelectedItem();
    TAccessoriesList& GetSelectedAccessoriesList() { return AccessoriesManager.SelectedAccessoriesList(); }
    void SetOrderLength(double aValue);  // m
    TORDERLENGTH& OrderLength();

    // ---- order codes and what they mean: TPartslistMgr_Codes.cpp
    QString GetPartOrderCode(TOrderCodeType aOrderCodeType, TPartsListComponent aComponent) override;
    QString GetPartPartNo(TPartsListComponent aComponent) override;
    void SetPartOrderCode(TOrderCodeType aOrderCodeType, TPartsListComponent aComponent, const QString& aValue,
                          TAccessoriesFamily aAccType);
    void SetItemOrderCode(TOrderCodeType aOrderCodeType, IPartsListItem& aItem, const QString& aOrderCode);
    QString CreateAxisSystemData(const QString& aOrderCodeSapQuzar, IPartsListItem& aItem);
    QString ReadGearOrderCode() override;
    QString UpdateNonDefaultOrdercode(int aComponentCode, const QString& aName) override;
    void UpdateOrdercodeOptions(IPartsListItem& aItem);
    void UpdatePartslistItemActuatorJQX();
    void UpdateOrderCodeWithLength();

    // ---- can it be ordered: TPartslistMgr_Validity.cpp
    bool IsInvalidComponentSapQuzarData(QString& aOrderCode, TPartsListComponent aPart);
    bool CheckUndefinedOrderCode(TPartsListComponent aPart);
    bool CheckDistanceToCenterOfMass();
    bool AreThereInvalidPartsListItems() const;

    // ---- accessories: TPartslistMgr_Accessories.cpp
    void CreateAccessories();
    bool AreAccessoriesSelected() const;
    void MarkAccessoriesListItem();
    bool MarkAccessoriesListItemFromProject();
    void CheckValidityOfAccsInPartsList();
    void CheckSelectedAccessoriesCableLength();
    bool HasAccessories(TAvailablePagePartsList aPage);  // whether that page has something to offer

    // ---- drive packages: TPartslistMgr_Jqx.cpp
    bool GetJqxStatus(int aFilterKind) const;  // 1: selection filter, 20: result filter
    bool GetJqxStatus_SystemTable() const;
    bool GetJqxStatus_FilterInputAllocElk() const;
    bool CheckSelectedCableLength();

    // ---- braking resistor: TPartslistMgr_BrakingResistor.cpp
    bool IsBrakingResistorRequired() override;
    bool HasCounterCurrentBrake() override;
    struct TBrakingResistor {
        QString PartNo, OrderCode;
        double Resistance = 0, Power = 0;  // ohm, W
    };
    TBrakingResistor UpdateBrakingResistor();

    int NoZylDueToPreference() const override { return fNoZylDueToPreference; }
    bool InvalidOrderCode() const override { return fInvalidOrderCode; }
    QStringList& UndefinedOrdercodeList() override { return fUndefinedOrdercodeList; }
    QStringList& DistanceToCenterOfMassList() override { return fDistanceToCenterOfMassList; }

    bool OrderCodeOptionsClicked = false;  // the user has just chosen an option
    TOrderCodeReader OrderCodeReader;
    TAccessoriesManager AccessoriesManager;
    TAGenericObserver<> Observer_DeletePartsListItem, Observer_UpdateOrdercodeWithLength, Observer_CreatePartsList;

private:
    TORDERLENGTH fOrderLength;
    int fNoZylDueToPreference = 0;
    bool fInvalidOrderCode = false;
    QStringList fUndefinedOrdercodeList, fDistanceToCenterOfMassList;
};
