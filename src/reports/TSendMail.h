#pragma once

#include <QString>

// Opens a new mail for the user to complete and send.
struct TSendMail {
    static QString SupportAddress();                      // a setting; empty: nobody takes enquiries
    static void DisplayMail(const QString& aAttachment);  // enquiry to the maker
    static void OpenMail(const QString& aAddress, const QString& aSubject, const QString& aBody,
                         const QString& aAttachment);
};
