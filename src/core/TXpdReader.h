#pragma once

#include <QString>
#include <string>
#include <string_view>
#include <vector>

// Walks through a calculation-tool document in UTF-8 without building a tree. Several times as fast as the XML reader
// of Qt, which matters when a run brings tens of thousands of documents. Any thread.
class TXpdReader {
public:
    explicit TXpdReader(std::string_view aText) : fText(aText) {}

    enum TNode { Element, Parameter, End };
    // The next element that holds others, or the next parameter. Raises TAKyrelException when the text is damaged or no
    // such document.
    TNode Next();

    std::string_view Name() const { return fName; }            // of the element without prefix
    std::string_view Attribute(std::string_view aName) const;  // "" when missing
    int Id() const;                                            // 0 when missing
    std::string_view Value() const { return fValue; }          // of the parameter, until the next call
    double Number() const;  // the same as number; "" is 0, "True" is 1; raises TAKyrelException when it is none

    static char Lower(char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; }
    static bool IsSame(std::string_view aName, std::string_view aOther);  // names of parameters: without regard to case

private:
    [[noreturn]] void Fail(const char* aReason) const;
    bool Accept(std::string_view aStart);          // passes over it when it comes next
    std::string_view UpTo(std::string_view aEnd);  // and passes over the end
    std::string_view Word();
    void SkipBlanks();
    void StartTag();
    void ReadValue();
    void AddUnescaped(std::string_view aText);

    std::string_view fText;
    size_t fAt = 0;
    std::vector<std::string_view> fOpen;  // elements around the present place, with prefix
    bool fHasRoot = false, fIsEmpty = false;
    std::vector<std::pair<std::string_view, std::string_view>> fAttributes;
    std::string_view fName, fValue;
    std::string fUnescaped;
};
