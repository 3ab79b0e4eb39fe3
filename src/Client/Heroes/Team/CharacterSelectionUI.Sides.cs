namespace MORV.Client;

// Shows both teams in their formations.
public partial class CharacterSelectionUI
{
    /// <summary>The distance between two neighbouring figures.</summary>
    private const float STEP = 112;

    [FromLayout] private readonly TeamLine m_playerBackLine = null!, m_playerFrontLine = null!;
    [FromLayout] private readonly TeamLine m_enemyBackLine = null!, m_enemyFrontLine = null!;
    [FromLayout] private readonly TeamTabs? m_teamTabs;

    /// <summary>Null on a screen without enemies.</summary>
    [FromLayout] private readonly Label? m_oddsText;

    /// <summary>The enemies' power, reduced by their wounds.</summary>
    private float m_enemyStrength;

    /// <summary>On the guild's ziggurat, the enemy who decides the fight, and its power reduced by its wounds.</summary>
    private (CombatantSaveData Enemy, float Power)? m_chief;

    /// <summary>The index of the team that is shown, in a fight of several teams.</summary>
    private int CurrentTeamIndex => m_teamTabs?.CurrentTeamIndex ?? 0;

    [AnimatorEvent]
    public void Animator_TriggerTeamSwitch()
    {
        if (m_initInfo is not null)
            Refresh();
        m_teamTabs?.OnTeamSwitched();
    }

    /// <summary>Which places of the player's team are in the back line. (-1, -1) if there is no back line.</summary>
    public virtual (int First, int Last) GetBacklineRanges() => InitInfo.EncounterCard?.GetBacklineRanges(CombatTeamID.Player) ?? (-1, -1);

    /// <summary>Shows the player's team; in a fight of several teams, the selected one.</summary>
    private void ShowTeam()
    {
        m_playerBackLine.Clear();
        m_playerFrontLine.Clear();
        var team = InitInfo.PlayerTeam!;
        var size = Session.GameSettings.MaxTeamSize;
        int start = size * CurrentTeamIndex, end = Math.Min(start + size, team.CombatantCount);
        var (firstBehind, lastBehind) = GetBacklineRanges();
        m_playerPower = 0;
        var strength = 0f;

        // As on the board, the first place is the one closest to the enemy.
        for (var slot = end - 1; slot >= start; slot--)
        {
            var position = slot - start;
            var line = position >= firstBehind && position <= lastBehind ? m_playerBackLine : m_playerFrontLine;
            if (team.GetCombatant(slot) is not { } member || member.GetTemplate(Session.Loader)?.Appearance is null)
            {
                line.AddFreePlace(slot, OnAddButtonClicked);
                continue;
            }

            var hero = Describe(member, slot);
            line.AddFigure(hero, EntryClicked, () => OpenLibrary(member.InventoryID));
            m_playerPower += hero.Power;
            strength += InitInfo.HealthPersistsAcrossCombats ? Odds.StrengthOf(member, hero.Power) : hero.Power;
        }
        FigureRow.MakeRoom(STEP, [.. m_playerBackLine.Figures, .. m_playerFrontLine.Figures]);
        m_playerPowerText.SetNumber(m_playerPower);

        m_oddsText?.Owner.IsActive = strength > 0 && InitInfo.OwnerOnScreen() is not { HasOdds: false };
        if (m_chief is { } chief)
        {
            m_oddsText?.SetText(
                Odds.DescribeStep(strength, m_enemyStrength, chief.Power),
                MadlibBlock.With("NAME", chief.Enemy.GetTemplate(Session.Loader)?.GetAvatarDisplayName()));
        }
        else
        {
            // The power numbers on screen ignore wounds. If they would promise different odds, the text says that wounds are the reason.
            var odds = Odds.Describe(strength, m_enemyStrength);
            m_oddsText?.SetText(
                odds == Odds.Describe(m_playerPower, m_enemyPower) ? odds : "TEAM_ODDS_WITH_WOUNDS",
                MadlibBlock.With("ODDS", new LocalizationText(odds)));
        }
    }

    private CharacterEntry.EntryInitData Describe(CombatantSaveData member, int slot)
    {
        var team = InitInfo.PlayerTeam!;
        var participant = new EventParticipant(Session, InitInfo);
        var addedStats = team.GetAddedStatsForPosition(slot);
        return new(
            member, ShowLockedState, HideFlags(InitInfo.HealthPersistsAcrossCombats), participant, team.Inventory, addedStats,
            additionalDescriptorInfo: GetAdditionalDescriptorForCharacterEntry(), fixedLevel: InitInfo.PlayerOverrideProgression);
    }

    /// <summary>Shows the enemy team. A click on an enemy opens its details.</summary>
    private void ShowEnemies()
    {
        m_enemyFrontLine.Clear();
        m_enemyBackLine.Clear();
        var team = GetCurrentWaveEnemyTeam() ?? new CombatTeam();
        var wounds = InitInfo.Owner?.GetEnemyStartingHealth(Session);
        var hideRank = InitInfo.Owner is DungeonEncounterOwner or BoardEncounterOwner;
        foreach (var position in Enumerable.Range(0, team.CombatantCount))
        {
            if (team.GetCombatant(position) is not { } member || member.GetTemplate(Session.Loader)?.Appearance is null)
                continue;
            var isBehind = InitInfo.EncounterCard?.IsFrontline(CombatTeamID.Enemy, position) == false;
            var health = wounds?.GetValueOrDefault(position, 1) ?? 1;
            var foe = CombatantInstance.CreateUICombatant(
                Session, member, null, new(Session, InitInfo), team.Inventory, team.GetAddedStatsForPosition(position), health,
                isGivenPassives: InitInfo.Owner?.EnemyPassivesPurchased == true);

            // An enemy's own layout decides for itself whether it has stars.
            var flags = HideFlags(keepWounds: wounds is not null, hideRank && TeamLine.OwnLayoutOf(foe!.Template) == tid.NULL);
            (isBehind ? m_enemyBackLine : m_enemyFrontLine)
                .AddFigure(new(foe!, hideFlags: flags), InCombatCharacterInspectorUI.OpenUI)
                .RefreshEnemyDeathAndHealth(health);
        }
        FigureRow.MakeRoom(STEP, [.. m_enemyFrontLine.Figures, .. m_enemyBackLine.Figures]);

        var next = InitInfo.EnemyTeam?.GetCombatTeam(Session, InitInfo, CurrentTeamIndex, rng: null, includeDead: false);
        m_enemyPowerText.SetNumber(m_enemyPower = next?.GetTeamPower(Session) ?? 0);
        m_enemyStrength = next?.Combatants.OfType<CombatantSaveData>().Sum(foe => Odds.StrengthOf(foe, PowerOf(foe))) ?? 0;
        m_chief = next?.GetCombatant(ZigguratHelper.GetHighlightedCharacterPosition(Session, InitInfo)) is { } chief
            ? (chief, PowerOf(chief) * chief.HealthLeft)
            : null;

        int PowerOf(CombatantSaveData foe) => foe.CalculatePowerRating(Session, next.Inventory, next.TeamType).Power;
    }

    /// <summary>Hides the health unless wounds last beyond the fight.</summary>
    private static CharacterEntryUIElementsFlags HideFlags(bool keepWounds, bool hideRank = false) =>
        CharacterEntryUIElementsFlagsHelpers.FromBools(false, hideShards: hideRank, hideAlerts: true, hideHealth: !keepWounds, false);

    private CombatTeam? GetCurrentWaveEnemyTeam()
    {
        var wave = CurrentTeamIndex + (InitInfo.EncounterCard?.GetDisplayWaveIndex(InitInfo) ?? 0);
        var team = wave < 0 ? null : InitInfo.EnemyTeam?.GetCombatTeam(Session, InitInfo, wave, rng: null, includeDead: false);
        return team?.IsValid() == true ? team : null;
    }
}
