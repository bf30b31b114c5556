#include "core/TXpdReader.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "core/CalcToolFormat.h"
#include "core/Exceptions.h"

void TXpdReader::Fail(const char* aReason) const {
    const auto line = 1 + std::count(fText.begin(), fText.begin() + std::ptrdiff_t(std::min(fAt, fText.size())), '\n');
    throw TAKyrelException(QStringLiteral("line %1: %2").arg(line).arg(QLatin1StringView(aReason)));
}

bool TXpdReader::Accept(std::string_view aStart) {
    const bool isNext = fText.substr(fAt, aStart.size()) == aStart;
    if (isNext) fAt += aStart.size();
    return isNext;
}

std::string_view TXpdReader::UpTo(std::string_view aEnd) {
    const size_t end = fText.find(aEnd, fAt);
    if (end == std::string_view::npos) Fail("the document ends too early");
    const auto text = fText.substr(fAt, end - fAt);
    fAt = end + aEnd.size();
    return text;
}

static bool IsBlank(char c) { return c == ' ' || c == '\n' || c == '\r' || c == '\t'; }

void TXpdReader::SkipBlanks() {
    while (fAt < fText.size() && IsBlank(fText[fAt])) ++fAt;
}

std::string_view TXpdReader::Word() {
    const size_t start = fAt;
    const auto isPart = [](char c) { return !IsBlank(c) && c != '<' && c != '>' && c != '/' && c != '='; };
    while (fAt < fText.size() && isPart(fText[fAt])) ++fAt;
    if (fAt == start) Fail("a name is missing");
    return fText.substr(start, fAt - start);
}

std::string_view TXpdReader::Attribute(std::string_view aName) const {
    for (const auto& [name, value] : fAttributes)
        if (name == aName) return value;
    return {};
}

int TXpdReader::Id() const {
    const auto text = Attribute("Id");
    int id = 0;
    std::from_chars(text.data(), text.data() + text.size(), id);
    return id;
}

bool TXpdReader::IsSame(std::string_view aName, std::string_view aOther) {
    return std::equal(aName.begin(), aName.end(), aOther.begin(), aOther.end(),
                      [](char a, char b) { return Lower(a) == Lower(b); });
}

// Behind the "<".
void TXpdReader::StartTag() {
    fOpen.push_back(Word());
    const size_t prefix = fOpen.back().find(':') + 1;  // 0 without one
    fName = fOpen.back().substr(prefix);
    constexpr char foreign[] = "no calculation-tool document";
    if (!fHasRoot && fName != "SystemTool") Fail(foreign);
    fAttributes.clear();
    for (SkipBlanks(); !Accept(">"); SkipBlanks()) {
        fIsEmpty = Accept("/>");
        if (fIsEmpty) break;
        const auto name = Word();
        SkipBlanks();
        if (!Accept("=")) Fail("'=' is missing");
        SkipBlanks();
        const bool isSingle = Accept("'");
        if (!isSingle && !Accept("\"")) Fail("a quotation mark is missing");
        fAttributes.emplace_back(name, UpTo(isSingle ? "'" : "\""));
    }
    if (fHasRoot) return;
    fHasRoot = true;
    const auto declaration = prefix ? "xmlns:" + std::string(fOpen.back().substr(0, prefix - 1)) : "xmlns";
    if (Attribute(declaration) != CalcToolNamespace) Fail(foreign);
}

TXpdReader::TNode TXpdReader::Next() {
    for (;;) {
        if (std::exchange(fIsEmpty, false)) fOpen.pop_back();
        if (fHasRoot && fOpen.empty()) return End;
        UpTo("<");  // text between elements has no meaning
        if (Accept("?")) {
            UpTo("?>");
        } else if (Accept("!--")) {
            UpTo("-->");
        } else if (Accept("/")) {
            if (fOpen.empty() || Word() != fOpen.back()) Fail("an element ends that isn't open");
            UpTo(">");
            fOpen.pop_back();
        } else {
            StartTag();
            if (fName != "Parameter") return Element;
            ReadValue();
            return Parameter;
        }
    }
}

void TXpdReader::ReadValue() {
    fValue = {};
    if (fIsEmpty) return;
    fValue = UpTo("<");
    if (fValue.find('&') == std::string_view::npos && fText.substr(fAt, 1) == "/") {
        --fAt;
        return;
    }
    fUnescaped.clear();
    AddUnescaped(fValue);
    while (!Accept("/")) {
        if (Accept("![CDATA["))
            fUnescaped += UpTo("]]>");
        else if (Accept("!--"))
            UpTo("-->");
        else
            Fail("an element within a value");
        AddUnescaped(UpTo("<"));
    }
    fAt -= 2;
    fValue = fUnescaped;
}

double TXpdReader::Number() const {
    double value = 0;
    const char* const end = fValue.data() + fValue.size();
    const auto read = std::from_chars(fValue.data(), end, value);
    bool isNumber = read.ec == std::errc() && read.ptr == end;
    if (!isNumber) {  // unusual
        const QString text = QString::fromUtf8(fValue.data(), qsizetype(fValue.size())).trimmed().toLower();
        if (text.isEmpty() || text == u"false") return 0;
        if (text == u"true") return 1;
        value = QString(text).replace(u',', u'.').toDouble(&isNumber);
    }
    if (!isNumber || !std::isfinite(value)) Fail("no number");
    return value;
}

void TXpdReader::AddUnescaped(std::string_view aText) {
    static constexpr std::pair<std::string_view, char> entities[] = {
        {"lt", '<'}, {"gt", '>'}, {"amp", '&'}, {"quot", '"'}, {"apos", '\''}};
    for (size_t at; (at = aText.find('&')) != std::string_view::npos;) {
        fUnescaped += aText.substr(0, at);
        const size_t end = aText.find(';', at);
        if (end == std::string_view::npos) Fail("';' is missing");
        const auto name = aText.substr(at + 1, end - at - 1);
        aText.remove_prefix(end + 1);
        if (name.starts_with('#')) {
            const bool isHex = name.starts_with("#x");
            bool isNumber = false;
            const char32_t code = QByteArray(name.data() + 1 + isHex, qsizetype(name.size()) - 1 - isHex)
                                      .toUInt(&isNumber, isHex ? 16 : 10);
            if (!isNumber || code == 0 || code > 0x10FFFF) Fail("unknown character");
            fUnescaped += QString::fromUcs4(&code, 1).toStdString();
            continue;
        }
        const auto entity = std::find_if(std::begin(entities), std::end(entities),
                                         [&](const auto& aEntity) { return aEntity.first == name; });
        if (entity == std::end(entities)) Fail("unknown character");
        fUnescaped += entity->second;
    }
    fUnescaped += aText;
}
