#include "input/TInputManagerFactory.h"

#include "input/TCOMMONINPUTMANAGER.h"
#include "input/TLinInputmanager.h"

std::shared_ptr<ICommonInputManager> TInputManagerFactory::CreateCommonInputManager() {
    return std::make_shared<TCOMMONINPUTMANAGER>();
}
std::shared_ptr<IAFilterInputMgr> TInputManagerFactory::CreateLinInputManager() {
    return std::make_shared<TLinInputmanager>();
}
std::shared_ptr<IAFilterInputMgr> TInputManagerFactory::CreateLinFilterInputManager() {
    return std::make_shared<TLinFilterInputMgr>();
}
std::shared_ptr<IAFilterInputMgr> TInputManagerFactory::CreateRotFilterInputManager() {
    return std::make_shared<TRotFilterInputMgr>();
}
