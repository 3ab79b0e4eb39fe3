namespace MORV.Client;

/// <summary>Selects the heroes who win a section of the tower without fighting, and receive its talent points.</summary>
public sealed class TowerCharacterSelectionUI : CharacterSelectionUI
{
    [FromLayout] private readonly Button m_autoWinButton = null!, m_autoWinButtonLocked = null!;
    [FromLayout] private readonly SceneObject m_minPowerSuccess = null!, m_minPowerFail = null!, m_clickBlocker = null!;
    [FromLayout] private readonly Label m_minPowerSuccessAmount = null!, m_minPowerFailAmount = null!;

    /// <summary>The price in each of the two buttons.</summary>
    [FromLayout] private readonly List<CurrencyBalanceVisual> m_entranceCost = [];

    /// <summary>The indices of the places in the back row.</summary>
    [FromLayout] private readonly List<int> m_playerSideProtectionRules = [];

    private int m_startingFloor, m_talentDescriptorTID;

    static TowerCharacterSelectionUI() => AppStatics.OnReset(() => OnOpen = null);

    /// <summary>Raised when the screen was opened (true) or closed (false).</summary>
    public static event Action<bool>? OnOpen;

    protected override int TeamTypeTID => Settings.TowerModeDescriptor;

    private static TowerSettings Settings => Session.TowerSettings;

    private int NeededPower => Settings.GetProgressionForTowerLevel(m_startingFloor, Session)?.InstantWinPowerReq ?? int.MaxValue;

    private bool IsStrongEnough => InitInfo.PlayerTeam!.GetTeamPower(Session) >= NeededPower;

    public static TowerCharacterSelectionUI? OpenUI(int startingFloor)
    {
        var screen = GameManager.ShuttingDown
            ? null
            : UIManager.OpenTracked<TowerCharacterSelectionUI>(MORVUISettings.Instance.TowerCharacterSelectionUITID);
        screen?.InitializeTower(startingFloor);
        return screen;
    }

    public void RefreshPowerAndAutoWinButtons()
    {
        var isKnown = Settings.GetProgressionForTowerLevel(m_startingFloor, Session) is not null;
        var isStrongEnough = isKnown && IsStrongEnough;
        m_minPowerSuccessAmount.SetMadlibArgs("AMT", NeededPower);
        m_minPowerFailAmount.SetMadlibArgs("AMT", NeededPower);
        m_minPowerSuccess.IsActive = isStrongEnough;
        m_minPowerFail.IsActive = isKnown && !isStrongEnough;
        m_autoWinButton.Owner.IsActive = isStrongEnough;
        m_autoWinButtonLocked.Owner.IsActive = !isStrongEnough;
    }

    /// <summary>Returns whether anybody could still receive talent points. Empty places count too.</summary>
    public bool HasEligibleCombatantsToReceiveTalents() =>
        Session.Loader.LoadAsset<TalentPointTierDescriptor>(m_talentDescriptorTID) is not { } tier
            || InitInfo.PlayerTeam!.Combatants.Any(hero =>
                hero is null || !TalentPointTierDescriptor.IsCombatantTalentPointsMaxed(Session, hero.InventoryID, tier));

    public override (int First, int Last) GetBacklineRanges() => m_playerSideProtectionRules.Count == 0
        ? (-1, -1)
        : (m_playerSideProtectionRules.Min(), m_playerSideProtectionRules.Max());

    public static bool CanAffordAutoWin() => Session.CanSpendAmount(Settings.SectionEntranceCost);

    public void InitializeTower(int startingFloor)
    {
        m_startingFloor = startingFloor;
        m_talentDescriptorTID = Settings.GetTalentTier(startingFloor, Session)?.TID ?? tid.NULL;
        m_clickBlocker.IsActive = false;
        var places = Enumerable.Repeat(InventoryHelpers.BAD_INVENTORY_GUID_STR, Session.GameSettings.MaxTeamSize).ToList();
        Initialize(CombatPhaseInitInfo.CreateTowerFightInitInfo(Session, places));
    }

    [FromLayout]
    public void OnAutoWinButtonClicked()
    {
        if (!TowerClimb.CanAffordEntrance() || !TowerClimb.CanSweep())
            return;
        if (!HasEligibleCombatantsToReceiveTalents())
        {
            MessageBox.OK(Session.LocSettings.TowerAutoWinAllHeroesMaxed, icon: "broom");
            return;
        }

        m_clickBlocker.IsActive = true;
        DungeonHelpers.SendTowerAutoWin(
            InTheOrderOfTheService(InitInfo.PlayerTeam!.CombatantIDs), m_startingFloor, OnWon, CanAffordAutoWin, OnCannotAfford, ReleaseClicks, null);
    }

    /// <summary>Says why the section can't be won at once.</summary>
    [FromLayout]
    public void OnAutoWinLockedButtonClicked()
    {
        if (!CanAffordAutoWin())
            OnCannotAfford();
        else if (TowerClimb.CanSweep() && (!IsStrongEnough || InitInfo.PlayerTeam!.FreeCombatantIndex != -1))
            MessageBox.OK(Session.LocSettings.TowerAutoWinCharactersDontMeetPower, icon: "broom");
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        Listen(Session, nameof(Session.OnTowerDataUpdated), LeaveWhenClosed);
        OnOpen?.Invoke(true);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        OnOpen?.Invoke(false);
    }

    protected override int GetAdditionalDescriptorForCharacterEntry() => m_talentDescriptorTID;

    protected override void Refresh()
    {
        base.Refresh();
        RefreshPowerAndAutoWinButtons();
        m_entranceCost.ForEach(
            cost => cost.Initialize(Settings.SectionEntranceCost, showAmtOnly: true, colorize: true, BalanceDisplayType.On));
    }

    protected override void RecreatePlayerCombatants()
    {
        base.RecreatePlayerCombatants();
        RefreshPowerAndAutoWinButtons();
    }

    private static void LeaveWhenClosed()
    {
        if (!Session.BoardSaveData.TowerState.TowerOpen)
            TowerClimb.ShowClosed();
    }

    /// <summary>Returns the party in the order that the service expects: if it's full, the last two heroes come first.</summary>
    private static List<string> InTheOrderOfTheService(IEnumerable<string> party)
    {
        List<string> ids = [.. party];
        return ids.Count == Session.GameSettings.MaxTeamSize && ids.Count > 2 ? [.. ids[^2..], .. ids[..^2]] : ids;
    }

    private void OnWon()
    {
        ReleaseClicks();
        if (!IsLive)
            return;
        ResyncTeam();
        ClearSelection();
        RecreatePlayerCombatants();
    }

    private void ReleaseClicks() => m_clickBlocker.IsActive = false;

    private void OnCannotAfford()
    {
        ReleaseClicks();
        ServiceManager.ShowErrorMessage(PlayerDataResponseStatus.CantAfford, "", null);
    }
}
