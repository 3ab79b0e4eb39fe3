using Newtonsoft.Json;

namespace MORV.Client;

/// <summary>Draws an outline around fighters.</summary>
public sealed class HighlightCombatantsAction : OverlayAction
{
    [ReorderableListField] private readonly List<HighlightInfo> m_highlights = [];

    protected override bool ShowsOverlay => false;

    /// <summary>Already highlights the fighters, because one of them may only arrive while the step is still waiting to start.</summary>
    public override bool CanStart(EventParticipant participant, out string failReason)
    {
        failReason = "";
        if (CombatPhase?.Combat is not { } battle)
            return false;
        foreach (var highlight in m_highlights)
        {
            highlight.Combatant = battle.GetCombatantAtPosition(highlight.TeamID, highlight.PositionID);
            highlight.Show(true);
        }
        return true;
    }

    public override void CleanUp(EventParticipant participant)
    {
        if (!IsGameManagerUsable)
            return;
        foreach (var highlight in m_highlights)
        {
            highlight.Show(false);
            highlight.Combatant = null;
        }
    }

    public sealed class HighlightInfo : AutoPropertyBase
    {
        private readonly CombatTeamID m_teamID = CombatTeamID.Enemy;
        private readonly int m_positionID;

        public CombatTeamID TeamID => m_teamID;

        public int PositionID => m_positionID;

        [JsonIgnore] public CombatantInstance? Combatant { get; set; }

        internal void Show(bool on) => (Combatant?.Visual as CombatantAppearanceVisual)?.SetHighlighted(on);
    }
}

public sealed class KillCombatantsAction : OverlayAction
{
    [ReorderableListField] private readonly List<KillInfo> m_killInfos = [];

    protected override bool ShowsOverlay => false;

    public override bool CanStart(EventParticipant participant, out string failReason) => StartsIf(CombatPhase is not null, out failReason);

    public override bool StartAction(EventParticipant participant)
    {
        m_killInfos.ForEach(kill => CombatPhase?.Combat?.KillCombatant(kill.TeamID, kill.PositionID));
        return true;
    }

    public sealed class KillInfo : AutoPropertyBase
    {
        private readonly CombatTeamID m_teamID = CombatTeamID.Enemy;
        private readonly int m_positionID;

        public CombatTeamID TeamID => m_teamID;

        public int PositionID => m_positionID;
    }
}

/// <summary>
/// Protects a team from death, or ends the protection. This is reference-counted, and counts again in each frame in which its step is
/// waiting for another action, so it needs a step of its own.
/// </summary>
public sealed class BlockDeathForTeamAction : OverlayAction
{
    private readonly CombatTeamID m_teamID = CombatTeamID.Invalid;
    private readonly bool m_block = true;

    protected override bool ShowsOverlay => false;

    public override bool CanStart(EventParticipant participant, out string failReason) =>
        StartsIf(CombatPhase?.Combat?.ActiveCombatant is not null, out failReason);

    public override ActionResult CheckResult(EventParticipant participant)
    {
        CombatPhase?.Combat?.TutorialBlockDeathForTeam(m_teamID, m_block);
        return SucceededWhen(CombatPhase?.Combat is not null);
    }
}

/// <summary>Pauses or continues the battle. Pauses are reference-counted, so each needs another such action to end it.</summary>
public sealed class PauseCombatAction : OverlayAction
{
    private readonly bool m_pause;

    protected override bool ShowsOverlay => false;

    public override bool StartAction(EventParticipant participant)
    {
        PauseCombat(m_pause);
        return true;
    }

    public static void PauseCombat(bool value) => CombatPhase?.Combat?.Paused = value;
}

/// <summary>Decides which fighters can be marked as possible targets.</summary>
public sealed class SetTargetableIndicatorsEnabledAction : OverlayAction
{
    private readonly bool m_showIndicators = true;

    /// <summary>The only fighters that can be targeted. If empty, the usual rules apply.</summary>
    [TemplateIDField(typeof(CombatantTemplate))] private readonly List<int> m_onlyShowIndicatorsOn = [];

    protected override bool ShowsOverlay => false;

    public override bool CanStart(EventParticipant participant, out string failReason) => StartsIf(CombatPhase is not null, out failReason);

    public override bool StartAction(EventParticipant participant)
    {
        if (CombatPhase?.Combat is not { } battle)
            return true;
        battle.CanShowTargetableIndicators = m_showIndicators;
        if (m_showIndicators)
        {
            battle.TutorialSetForcedTargetableIndicators(m_onlyShowIndicatorsOn);
            battle.IndicateTargetables();
        }
        else
        {
            battle.ClearTargetables();
        }
        return true;
    }

    public override void CleanUp(EventParticipant participant)
    {
        if (UIManager.ShuttingDown || CombatPhase?.Combat is not { } battle)
            return;
        battle.CanShowTargetableIndicators = true;
        battle.TutorialClearForcedTargetableIndicators();
        battle.IndicateTargetables();
    }
}

/// <summary>Shows or hides a team's health bars while its step runs.</summary>
public sealed class ToggleCombatHealthbarsAction : OverlayAction
{
    private readonly CombatTeamID m_teamID;
    private readonly bool m_show;
    [NonSerialized] private readonly List<CombatantInstance> m_selectedUnits = [];

    protected override bool ShowsOverlay => false;

    public override bool CanStart(EventParticipant participant, out string failReason) =>
        StartsIf(m_teamID != CombatTeamID.Invalid && CombatPhase is not null, out failReason);

    public override bool StartAction(EventParticipant participant)
    {
        m_selectedUnits.Clear();
        m_selectedUnits.AddRange((CombatPhase?.Combat?.AllCombatants ?? [])
            .Where(fighter => m_teamID == CombatTeamID.All || fighter.OriginalTeam == m_teamID));
        ToggleUnitHealthbars(m_show);
        return true;
    }

    public override void CleanUp(EventParticipant participant)
    {
        ToggleUnitHealthbars(!m_show);
        m_selectedUnits.Clear();
    }

    public void ToggleUnitHealthbars(bool show) =>
        m_selectedUnits.ForEach(fighter => (fighter.Visual as CombatantAppearanceVisual)?.HealthBar?.FadeOut(!show));
}

/// <summary>Stops the battle before the next skill is chosen.</summary>
public sealed class HoldUpCombatantTurnAction : OverlayAction
{
    protected override bool ShowsOverlay => false;

    public override bool CanStart(EventParticipant participant, out string failReason) => StartsIf(CombatPhase is not null, out failReason);

    public override bool StartAction(EventParticipant participant)
    {
        CombatPhase?.Combat?.TutorialHoldUpTurn = true;
        return true;
    }

    public override void CleanUp(EventParticipant participant) => CombatPhase?.Combat?.TutorialHoldUpTurn = false;
}

/// <summary>Puts heroes into certain places of the team. Heroes whom the player doesn't have yet are left out.</summary>
public sealed class SlotCombatantsAction : OverlayAction
{
    [ReorderableListField] private readonly List<SlotInfo> m_slotInfos = [];

    protected override bool ShowsOverlay => false;

    public override bool StartAction(EventParticipant participant)
    {
        if (!PlayerDataManager.HasInstance || PlayerDataManager.ShuttingDown)
            return false;
        foreach (var slot in m_slotInfos)
        {
            if (Session.GetOwnedHero(slot.Combatant) is not { } hero)
                continue;
            Session.TeamsSaveData.TutorialSlotCombatant(hero, slot.SlotID);
            UIManager.Instance.GetUI<CharacterSelectionUI>()?.TutorialSlotCombatant(slot.Combatant, slot.SlotID);
        }
        return true;
    }

    public sealed class SlotInfo : AutoPropertyBase
    {
        [TemplateIDField(typeof(CombatantTemplate), Required = true)] private readonly int m_combatantTID;
        private readonly int m_slotID;

        public int Combatant => m_combatantTID;

        public int SlotID => m_slotID;
    }
}
