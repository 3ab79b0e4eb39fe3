namespace MORV.Client;

/// <summary>All heroes as cards, with one in focus; and, a step further in, that hero's sheet, where it is raised.</summary>
public sealed class CharacterLibraryUI : CharacterInventoryHolder
{
    private readonly SceneObject m_listView = null!, m_sheetView = null!;
    private readonly Label m_ownedText = null!;
    private readonly CharacterInventoryPanel m_characterInventory = null!;
    private readonly CharacterSheetPanel m_characterSheet = null!;

    /// <summary>Holds a tab for each class of <see cref="m_classTIDs"/>, after the one for all.</summary>
    private readonly TabGroup m_classTabs = null!;

    [TemplateIDField] private readonly List<int> m_classTIDs = [];

    /// <summary>Each view has its own.</summary>
    private readonly List<CharacterRenderPanel> m_characterRenders = [];

    private readonly List<CharacterDetailsPanel> m_detailsPanels = [];
    private readonly List<SceneObject> m_besideCharacter = [];

    /// <summary>The list as it stood when the sheet was opened: a hero who gains power keeps its neighbours.</summary>
    private List<string> m_leafOrder = [];

    private Action? m_onCloseAction;

    /// <summary>The hero in focus, with all that it wears. Every change of the player's state makes a new one.</summary>
    public CombatantInstance? Combatant { get; private set; }

    public CharacterRenderPanel CharacterRender => m_characterRenders.Find(render => render.IsLive)!;

    /// <param name="focusCombatantInvId">Null: the first of the list.</param>
    /// <param name="teamTypeTID">The game mode whose mercenaries are listed.</param>
    public static CharacterLibraryUI? OpenUI(string? focusCombatantInvId = null, Action? onClose = null, int teamTypeTID = 0)
    {
        var screen = UIManager.OpenTracked<CharacterLibraryUI>(MORVUISettings.Instance.m_characterLibraryUITID);
        screen?.Initialize(focusCombatantInvId, onClose, teamTypeTID);
        return screen;
    }

    /// <summary>A second click on a card opens its sheet.</summary>
    public override void EntryClicked(CharacterEntry entry)
    {
        if (entry.InitData!.SaveData.InventoryID == Combatant?.InventoryID)
            OnNavRightClicked();
        else
            SetFocusChar(entry.InitData.SaveData.InventoryID);
    }

    /// <summary>Clears the stage around the hero for a celebration, and fills it again.</summary>
    public void ShowOnlyCharacter(bool only) => m_besideCharacter.ForEach(part => part.Box!.Alpha = only ? 0 : 1);

    protected override void OnActivated()
    {
        Listen(Session, nameof(Session.OnCombatantCacheUpdated), Refresh);
        Listen(Session, nameof(Session.OnItemCacheUpdated), Refresh);
        Listen(Session, nameof(Session.OnCurrencyCacheUpdated), Refresh);
        PlayerDataManager.Instance.PauseLevelUpMarkSeen = true;
    }

    protected override void OnDeactivated()
    {
        PlayerDataManager.Instance.PauseLevelUpMarkSeen = false;
        PlayerDataManager.Instance.StartForceQueuedItemsSeenCR();
        ResourcesUI.PopResourcesState(this);
        (m_listView.IsActive, m_sheetView.IsActive, Combatant, m_onCloseAction) = (false, false, null, null);
    }

    private void Initialize(string? focusCombatantInvId, Action? onClose, int teamTypeTID)
    {
        m_onCloseAction = onClose;
        (m_sheetView.IsActive, m_listView.IsActive) = (false, true);
        m_classTabs.SelectTab("all");
        Listen(m_classTabs, nameof(m_classTabs.OnTabSelected), OnClassChanged);
        ShowOnlyCharacter(false);
        m_characterInventory.CharacterLibraryInit(hero => !IsListed(hero), teamTypeTID);
        FocusInList(focusCombatantInvId);
        AudioManager.PlaySound("card-shuffle");
    }

    private bool IsListed(CombatantSaveData hero)
    {
        int chosenClass = m_classTIDs.ElementAtOrDefault(m_classTabs.SelectedIndex - 1);
        return (hero.m_unlocked || !Session.IsTowerMode)
            && (chosenClass == 0 || hero.GetTemplate(Session.Loader)?.DescriptorTIDs.Contains(chosenClass) == true);
    }

    /// <summary>On that hero if it is listed, else on the first.</summary>
    private void FocusInList(string? inventoryID)
    {
        var listed = m_characterInventory.InventoryIDs;
        if ((listed.Find(id => id == inventoryID) ?? listed.FirstOrDefault()) is not { } focus)
            return;
        SetFocusChar(focus);
        m_characterInventory.ScrollTo(focus);
    }

    private void SetFocusChar(string inventoryID)
    {
        bool isAnother = inventoryID != Combatant?.InventoryID;
        Show(inventoryID);
        m_characterInventory.Highlight(Combatant!.SaveData);
        if (!isAnother)
            return;

        var state = new ResourcesState(MORVUISettings.Instance.m_characterLibraryResourcesState);
        state.m_displayCurrencies.Insert(0, Combatant.Template!.m_associatedCurrency);
        ResourcesUI.PushResourcesState(this, state);
        CharacterRender.PlaySpawnAnimation();
    }

    private void Refresh() => Show(Combatant?.InventoryID);

    private void Show(string? inventoryID)
    {
        var record = Session.GetCombatantSaveData(inventoryID);
        if (CombatantInstance.CreateUICombatant(Session, record, inventory: Session.ItemSaveDatas) is not { } hero)
            return;

        Combatant = hero;
        var roster = Session.Combatants.Where(one => !one.IsMercenary).ToList();
        m_ownedText.SetText(
            "SHEET_OWNED", MadlibBlock.With("CUR", roster.Count(one => one.m_unlocked)).AddArg("MAX", roster.Count));
        m_characterRenders.ForEach(render => render.Initialize(hero.Template!));
        m_detailsPanels.ForEach(panel => panel.Show(hero));
        if (m_characterSheet.IsLive)
            m_characterSheet.Refresh();
    }

    private void OnClassChanged(TabButton? tab)
    {
        m_characterInventory.Refresh();
        FocusInList(Combatant?.InventoryID);
    }

    private void OnNavRightClicked()
    {
        m_leafOrder = m_characterInventory.InventoryIDs;
        (m_listView.IsActive, m_sheetView.IsActive) = (false, true);
        CharacterRender.PlaySpawnAnimation();
        AudioManager.PlaySound("page");
    }

    private void OnTalentsClicked() => TalentsUI.OpenUI(Combatant!.SaveData!);

    private void OnLeafClicked(int step)
    {
        int place = m_leafOrder.IndexOf(Combatant!.InventoryID!) + step;
        if (m_leafOrder.Count > 0)
            SetFocusChar(m_leafOrder[(place + m_leafOrder.Count) % m_leafOrder.Count]);
    }

    /// <summary>From the sheet to the list, from the list out.</summary>
    private void OnBackClicked()
    {
        if (m_sheetView.IsActive)
        {
            (m_sheetView.IsActive, m_listView.IsActive) = (false, true);
            m_characterInventory.Refresh();
            FocusInList(Combatant?.InventoryID);
            return;
        }

        m_onCloseAction?.Invoke();
        UIManager.CloseUI(this);
    }
}
