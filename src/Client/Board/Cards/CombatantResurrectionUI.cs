namespace MORV.Client;

/// <summary>The screen of a resurrect tile. If the player has dead heroes, they must revive one of them before it closes.</summary>
public sealed class CombatantResurrectionUI : BoardCardUI
{
    [FromLayout] private readonly EntryListElement m_entryAnchor = null!;
    [FromLayout] private readonly Button m_resurrectButton = null!;
    [FromLayout] private readonly Button m_back = null!;
    [FromLayout] private readonly int m_reviveEntryTID, m_pictureTID;

    /// <summary>How many seconds the revived hero is shown before the screen closes.</summary>
    [FromLayout] private readonly float m_standingSeconds;

    private CombatantReviveEntry? m_selected;
    private bool m_sending;

    private List<CombatantReviveEntry> Entries => m_entryAnchor.GetEntryList<CombatantReviveEntry>();

    public static void OpenUI(BoardGameInstance game, Action onClose) =>
        Open<CombatantResurrectionUI>(MORVUISettings.Instance.CombatantResurrectionUITID, game, onClose)?.Initialize();

    public void Initialize()
    {
        var fallen = Game.GameSession.Combatants.Where(hero => hero is { m_unlocked: true, m_remainingHealthPerc: 0 })
            .Select(Describe).OrderByDescending(hero => hero.Power).ToList();
        foreach (var hero in fallen)
            m_entryAnchor.AddEntry<CombatantReviveEntry>(m_reviveEntryTID)?.Show(hero, OnEntryClicked);

        var anyFallen = fallen.Count > 0;
        Page.Show("TILE_WAKE_NAME", m_pictureTID,
            anyFallen ? "TABLE_WAKE_TITLE" : "TABLE_WAKE_NONE_TITLE", anyFallen ? "TABLE_WAKE_TEXT" : "TABLE_WAKE_NONE");
        m_sending = false;
        m_resurrectButton.Owner.IsActive = anyFallen;
        m_back.Owner.IsActive = !anyFallen;
        Select(Entries is [var only] ? only : null);
    }

    public void OnEntryClicked(CombatantReviveEntry entry)
    {
        if (!m_sending)
            Select(entry);
    }

    [FromLayout]
    public void OnResurrectClicked()
    {
        m_sending = true;
        m_resurrectButton.IsInteractable = false;
        PlayerDataManager.Instance.ResurrectCombatant(Game, m_selected!.Card.InitData!.SaveData, ShowStanding,
            new AlwaysReloadNetworkErrorHandler(OnResurrectClicked));
    }

    [FromLayout]
    public void OnContinueClicked() => UIManager.CloseUI(this);

    private CharacterEntry.EntryInitData Describe(CombatantSaveData hero) => new(hero, inventory: Game.GameSession.ItemSaveDatas);

    private void Select(CombatantReviveEntry? chosen)
    {
        m_selected = chosen;
        m_resurrectButton.IsInteractable = chosen is not null;
        Entries.ForEach(entry => entry.Card.SetHighlighted(entry == chosen));
    }

    private void ShowStanding()
    {
        AudioManager.PlaySound("heal");
        // The answer has replaced the hero's record, so get the new one.
        m_selected!.Show(Describe(Game.GameSession.GetCombatantSaveData(m_selected.Card.InitData!.SaveData!.InventoryID)!), OnEntryClicked);
        m_selected.Card.SetHighlighted(true);
        EffectHelper.CreateEffectUI(Game.GameSession.TowerSettings.ResurrectVFXTID, m_selected.Card.Owner);
        StartRoutine(CloseSoon());
    }

    private IEnumerator CloseSoon()
    {
        yield return Wait.Seconds(m_standingSeconds);
        UIManager.CloseUI(this);
    }
}

/// <summary>A dead hero's card, with their power below it.</summary>
public sealed class CombatantReviveEntry : Component
{
    [FromLayout] private readonly CharacterEntry m_characterEntry = null!;
    [FromLayout] private readonly Label m_powerText = null!;

    private Action<CombatantReviveEntry>? m_onClicked;

    public CharacterEntry Card => m_characterEntry;

    public void Show(CharacterEntry.EntryInitData hero, Action<CombatantReviveEntry> onClicked)
    {
        m_onClicked = onClicked;
        m_characterEntry.Initialize(hero, null);
        m_powerText.SetNumber(hero.Power);
    }

    [FromLayout]
    private void OnClicked() => m_onClicked?.Invoke(this);
}

internal sealed class PresentCombatantResurrectOnScreen(PresentCombatantResurrectAction rule)
    : OnScreen<PresentCombatantResurrectAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        steps.Await(complete => CombatantResurrectionUI.OpenUI(steps.Game, complete));
        return steps.Await(Leave);

        // The turn is still waiting if the screen didn't open, or if the heroes were revived meanwhile because their run has ended.
        void Leave(Action complete)
        {
            if (steps.Board.GetCurrentTurnState<ResurrectCombatantState>() is { IsDisplayOnly: false })
                PlayerDataManager.Instance.ResurrectCombatant(
                    steps.Game, null, complete, new AlwaysReloadNetworkErrorHandler(() => Leave(complete)));
            else
                complete();
        }
    }
}
