namespace MORV.Client;

// Creates the rows and their sections.
public abstract partial class InventoryPanel
{
    /// <summary>
    /// Whether all rows can stay where they are. PERF: most changes, such as locking or equipping an item, move no row, and laying out 750
    /// of them again takes longer than two frames.
    /// </summary>
    private bool HasSameRows()
    {
        // Closing the list removes its sections. They must be created again even if there are no rows, which look the same as before.
        if (!IsLive || !InventoryEntriesCreated || m_sections.Count == 0
            || m_sections.Sum(section => section.ItemCount) != m_sortedData.Count)
            return false;

        var listed = Session.ItemSaveDatas.Where(IsListed).ToList();
        return listed.Count == m_sortedData.Count && listed.TrueForAll(item => Find(item.InventoryID)?.InitData.SaveData == item)
            && (m_sorter is null || m_sortedData.Zip(m_sortedData.Skip(1)).All(pair => m_sorter.Compare(pair.First, pair.Second) <= 0));
    }

    private bool IsListed(ItemSaveData item) =>
        m_filterOutPredicate?.Invoke(item) != true && IsValidForPanel(item.GetTemplate(Session.Loader));

    private void RecreateInventory()
    {
        var selected = SingleSelectedEntry?.InventoryID;
        RecreateSections();
        DestroyInventoryEntries(notify: InventoryHelpers.IsBadInventoryID(selected));
        CreateInventory();
        if (selected is not null)
            SetSingleSelectedEntry(Find(selected), notify: true);
    }

    private void CreateSections()
    {
        var top = DescriptorsForTopSectionSearch ?? [];
        foreach (var section in m_filteredSectionTIDs.OrderBy(section => !IsTop(section)))
            CreateSection(section, IsTop(section));
        m_sections.LastOrDefault()?.TurnOnBottomLine();

        bool IsTop(int section) =>
            GameObjectPool.GetSourceAssetForPool<FilteredSectionPanel>(section) is { } source && top.Contains(source.DescriptorTID);
    }

    private void CreateSection(int sectionTID, bool isTop)
    {
        if (GameObjectPool.GetFromPool<FilteredSectionPanel>(sectionTID, m_sectionsAnchor) is not { } section)
            return;

        section.Owner.ResetPlacement();
        section.Owner.IsActive = true;
        section.Initialize(m_inventoryCullRect ?? m_sectionsScrollRect.Viewport);
        section.SetCollapsed(!isTop);
        section.SetEquippable(isTop);
        m_sections.Add(section);
    }

    private void DestroySections()
    {
        foreach (var section in m_sections)
        {
            section.Deinitialize();
            GameObjectPool.ReleaseToPool(section);
        }
        m_sections.Clear();
    }

    private void CreateInventory()
    {
        if (m_sections.Count == 0 || m_parent is null)
            return;

        foreach (var item in Session.ItemSaveDatas)
            CreateRow(item);

        m_sortedData = [.. m_inventoryEntries.Values];
        if (IsLive && m_sorter is not null)
            m_sortedData = [.. m_sortedData.Order(m_sorter)];
        foreach (var row in m_sortedData)
            m_sections[row.InitData.InventorySectionIndex].AddEntry(row);
        m_sections.ForEach(section => section.AllItemsAdded());
        m_parent.ApplyInventoryFilter();
        RestartSeenTimer();
        ShowInventoryEmpty(m_inventoryEntries.Count == 0);
        InventoryEntriesCreated = true;
    }

    private void CreateRow(ItemSaveData item)
    {
        var template = item.GetTemplate(Session.Loader);
        if (!IsListed(item) || m_inventoryEntries.ContainsKey(item.InventoryID) || template.EntryTID is not (not tid.NULL and var entry))
            return;

        var index = m_sections.FindIndex(section => template!.ContainsDescriptor(section.DescriptorTID));
        if (index < 0 && m_sections is not [{ DescriptorTID: tid.NULL }])
            return;

        var canEquip = m_parent!.Combatant is null || CanEquipItem(item);
        var alerts = m_alertGroup == InventoryItemEntry.AlertGroupID.Parent ? m_parent.AlertGroup : m_alertGroup;
        index = Math.Max(0, index);
        m_inventoryEntries[item.InventoryID] = new(
            new(item, canEquip, hideLevel: false, alerts, InventoryItemClickedHandler, index, m_sections[index].Equippable),
            entry, m_parent.InvItemUIMarker)
        {
            Checked = m_sellingItems.Contains(item.InventoryID),
            EnableSellLock = Mode == InventoryMode.Sell,
        };
    }

    private void DestroyInventoryEntries(bool notify)
    {
        m_sections.ForEach(section => section.ClearEntries());
        SetSingleSelectedEntry(null, notify);
        m_inventoryEntries.Clear();
        InventoryEntriesCreated = false;
    }
}
