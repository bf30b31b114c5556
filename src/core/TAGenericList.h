#pragma once

#include <QVector>

// A list with a selected item; T is a std::shared_ptr.
template<class T>
class TAGenericList {
public:
    virtual ~TAGenericList() = default;
    const QVector<T>& List() const { return fList; }
    int Count() const { return fList.size(); }
    T getItem(int aIndex) const { return fList.value(aIndex); }  // null outside the list
    int Add(const T& aItem) {
        fList.append(aItem);
        return Count() - 1;
    }
    void Insert(int aIndex, const T& aItem) { fList.insert(aIndex, aItem); }
    void Delete(int aIndex) { fList.removeAt(aIndex); }
    void Remove(const T& aItem) { fList.removeOne(aItem); }  // the first equal entry
    void Clear() { fList.clear(); }
    void Reset() {
        Clear();
        fSelected = -1;
        Created = false;
    }
    int SelectedItemIndex() {  // an index outside the list becomes 0 and stays 0
        if (fSelected < 0 || fSelected >= Count()) fSelected = 0;
        return fSelected;
    }
    void SetSelectedItemIndex(int aIndex) { fSelected = aIndex; }
    T SelectedItem() { return getItem(SelectedItemIndex()); }  // null in an empty list

    bool Created = false;  // the owner has filled the list

private:
    QVector<T> fList;
    int fSelected = -1;
};
