namespace MORV.Client;

// The party is a list of inventory ids with a fixed length. Free places contain the empty id.
public sealed partial class LootLagoonStartUI
{
    /// <summary>The distance between two figures.</summary>
    private const float PARTY_STEP = 120;

    [FromLayout, TemplateIDField] private readonly int m_partyEntryTID;
    [FromLayout] private readonly List<MemberEntry> m_partyEntryRoots = [];

    /// <summary>Removes the selected hero from the party on a click, like the free area of the list.</summary>
    [FromLayout] private readonly SceneObject? m_stayBehind;

    private readonly List<CharacterEntry> m_partyEntries = [];

    private List<string> m_party = [];
    private int m_gearWarningAmount;

    /// <summary>The inventory id of the hero clicked first. The list's row isn't stored, because rows are created and removed.</summary>
    private string? m_selectedID;

    /// <summary>The heroes' inventory ids, in the order of their places.</summary>
    public IReadOnlyList<string> Party => m_party;

    /// <summary>Handles a click on a hero in the list or the party.</summary>
    public override void EntryClicked(CharacterEntry entry) => OnEntrySelected(entry);

    public override void CacheUpdated() => ShowSelection();

    /// <summary>Removes the selected hero from the party.</summary>
    public override void ScrollRegionClicked()
    {
        if (m_party.IndexOf(m_selectedID ?? "") is >= 0 and var place)
            Change(() => m_party[place] = InventoryHelpers.BAD_INVENTORY_GUID_STR);
    }

    public void UpdateParty()
    {
        ReleasePartyEntries();
        var items = Session.ItemSaveDatas.ToList();
        foreach (var (index, root) in m_partyEntryRoots.Index())
        {
            root.Owner.IsActive = index < m_party.Count;
            root.SetWarning(false);
            root.SetFree(index, OnEmptySlotSelected);
            if (index < m_party.Count && Session.GetCombatantSaveData(m_party[index]) is { } hero)
                AddPartyEntry(root, hero, items);
        }
        FigureRow.MakeRoom(PARTY_STEP, m_partyEntries);
        ShowSelection();
    }

    public void OnEntrySelected(CharacterEntry? entry)
    {
        if (entry?.InitData?.SaveData?.InventoryID is not { } clicked)
            return;

        var from = m_party.IndexOf(m_selectedID ?? "");
        var to = m_party.IndexOf(clicked);
        if (m_selectedID == clicked)
            Select(null);
        else if (m_selectedID is null || (from < 0 && to < 0))
            Select(clicked);
        else if (from >= 0 && to >= 0)
            Change(() => (m_party[from], m_party[to]) = (m_party[to], m_party[from]));
        else
            Change(() => m_party[Math.Max(from, to)] = from < 0 ? m_selectedID : clicked);
    }

    public void OnEmptySlotSelected(int slotIndex)
    {
        if (m_selectedID is not { } hero || slotIndex < 0 || slotIndex >= m_party.Count)
            return;
        Change(() =>
        {
            if (m_party.IndexOf(hero) is >= 0 and var before)
                m_party[before] = InventoryHelpers.BAD_INVENTORY_GUID_STR;
            m_party[slotIndex] = hero;
        });
    }

    protected override bool PutDown()
    {
        if (m_selectedID is null)
            return false;
        Select(null);
        return true;
    }

    private static List<string> FindParty(MORVActivityInstance activity, IReadOnlyList<string>? startingParty)
    {
        if (startingParty is { Count: > 0 })
            return [.. startingParty];
        if (activity.Template!.IsOfThisPeriod(Data.LootLagoonLastStartTime, Session.UtcNow)
            && Session.GetTeamByType(activity.TID) is { Count: > 0 } last)
            return [.. last];
        return [.. Session.BoardTeam.Select(_ => InventoryHelpers.BAD_INVENTORY_GUID_STR)];
    }

    private bool IsFilteredOut(CombatantSaveData hero) => !hero.m_unlocked || m_party.Contains(hero.InventoryID);

    private void AddPartyEntry(MemberEntry root, CombatantSaveData hero, IReadOnlyList<ItemSaveData> items)
    {
        if (hero.GetTemplate(Session.Loader)?.Appearance is not CombatantAppearance look)
            return;
        var ownLayout = look.m_overrideCharacterSelectEntry;
        if (GameObjectPool.GetFromPool<CharacterEntry>(ownLayout != tid.NULL ? ownLayout : m_partyEntryTID, root.CharacterAnchor) is not { } entry)
            return;

        m_partyEntries.Add(entry);
        var hidden = CharacterEntryUIElementsFlagsHelpers.FromBools(
            hideLevel: false, hideShards: false, hideAlerts: true, hideHealth: true, hideElement: false);
        entry.Owner.ResetPlacement();
        entry.Owner.IsActive = true;
        entry.Initialize(
            new(hero, showLockedState: false, hidden, inventory: items, fixedLevel: m_activityTemplate?.PartyProgression),
            OnEntrySelected, () => OnEntryHeld(hero.InventoryID));
        root.SetTaken();
        root.SetWarning(entry.InitData?.Combatant?.ItemPowerRating < m_gearWarningAmount);
    }

    private void ReleasePartyEntries() => GameObjectPool.ReleaseAllToPool(m_partyEntries);

    /// <summary>Opens the library, where the player can level the hero up and change their gear. Afterwards nobody is selected.</summary>
    private void OnEntryHeld(string inventoryID) => CharacterLibraryUI.OpenUI(inventoryID, () =>
    {
        if (m_activityTemplate is null)
            return;
        m_selectedID = null;
        m_characterInventoryPanel.Refresh();
        UpdateParty();
    });

    private void Change(Action change)
    {
        change();
        m_selectedID = null;
        Refresh();
        m_characterInventoryPanel.Refresh();
        ShowSelection();
    }

    private void Select(string? inventoryID)
    {
        m_selectedID = inventoryID;
        ShowSelection();
    }

    private void ShowSelection()
    {
        m_characterInventoryPanel.ClearSelected();
        m_characterInventoryPanel.SetHighlighted(m_selectedID);
        m_partyEntries.ForEach(entry => entry.SetHighlighted(m_selectedID is not null && entry.InitData?.SaveData?.InventoryID == m_selectedID));
        m_stayBehind?.IsActive = m_selectedID is not null && m_party.Contains(m_selectedID);
        m_partyEntryRoots.ForEach(root => root.SetShaking(m_selectedID is not null));
    }

    /// <summary>One place in the party.</summary>
    public sealed class MemberEntry : Component
    {
        [FromLayout] private readonly SceneObject m_characterAnchor = null!;

        /// <summary>Shown if the hero's items are too weak for the lagoon.</summary>
        [FromLayout] private readonly SceneObject? m_warning;

        [FromLayout] private readonly SceneObject? m_freeRoot;
        [FromLayout] private readonly CharacterEntryDropTarget? m_freePlace;

        private Action? m_clicked;

        public SceneObject CharacterAnchor => m_characterAnchor;

        public void SetWarning(bool enable) => m_warning?.IsActive = enable;

        /// <param name="clicked">Receives the index.</param>
        public void SetFree(int index, Action<int> clicked)
        {
            m_clicked = () => clicked(index);
            Owner.Name = $"place{index}";
            m_freeRoot?.IsActive = true;
        }

        public void SetTaken() => m_freeRoot?.IsActive = false;

        /// <summary>Highlights the free place while a hero is selected who could go there.</summary>
        public void SetShaking(bool value) => m_freePlace?.Shake(value);

        [FromLayout]
        private void OnClicked() => m_clicked?.Invoke();
    }
}
