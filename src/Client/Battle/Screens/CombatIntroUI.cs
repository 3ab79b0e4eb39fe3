namespace MORV.Client;

/// <summary>The loading screen of a battle, which introduces both teams.</summary>
public sealed class CombatIntroUI : Component
{
    /// <summary>How many figures fill their half of the screen at the usual size.</summary>
    private const float FULL_SIDE = 4.8f;

    private const float LARGEST = 1.3f;

    /// <summary>The distance between two figures.</summary>
    private const float STEP = 112;

    [FromLayout] private readonly Label m_encounterNameText = null!, m_playerPowerText = null!, m_enemyPowerText = null!;
    [FromLayout] private readonly EntryListElement m_playerAnchor = null!, m_enemyAnchor = null!;
    [FromLayout] private readonly int m_entryTID;

    /// <summary>A blurred picture of the place where they meet.</summary>
    [FromLayout] private readonly Image m_place = null!;

    [FromLayout, TemplateIDField] private readonly int m_usualPlaceTID, m_ringTID, m_bigTableTID, m_hallsTID, m_cellarsTID;

    protected override void OnActivated()
    {
        var session = GameManager.Session;
        var setUp = (GameManager.Instance.NextGamePhase as CombatPhase ?? GameManager.Instance.CurrentGamePhase as CombatPhase)?.InitInfo;
        m_encounterNameText.SetText(setUp?.EncounterCard?.Appearance?.Name);
        m_place.ApplySprite(FindPlace(setUp?.Owner));

        // If there are several teams on each side, only the first ones are shown. All of the player's teams beside one of the opponent's
        // would make the player seem too strong.
        var first = setUp?.PlayerTeam?.Split(session.GameSettings.MaxTeamSize).Find(static team => team.IsValid());
        Introduce(first, m_playerAnchor, m_playerPowerText, mirrored: true, setUp?.PlayerOverrideProgression,
            keepsWounds: setUp?.HealthPersistsAcrossCombats == true);

        // In PvP the card has no waves, so the opponent's only team is used. No random generator is passed, so that the battle's own random
        // numbers don't change.
        var wave = Math.Max(0, setUp?.EncounterCard?.GetDisplayWaveIndex(setUp) ?? 0);
        Introduce(setUp?.EnemyTeam?.GetCombatTeam(session, setUp, wave, rng: null, includeDead: false), m_enemyAnchor, m_enemyPowerText,
            enemyHealth: setUp?.Owner?.GetEnemyStartingHealth(session));

        // Both teams have the same scale, so that the player sees which one is larger.
        FigureRow.MakeRoom(STEP, m_playerAnchor.GetEntryList<CharacterEntry>(), m_enemyAnchor.GetEntryList<CharacterEntry>());
        var size = Math.Min(FULL_SIDE / Math.Max(1, Math.Max(m_playerAnchor.EntryCount, m_enemyAnchor.EntryCount)), LARGEST);
        m_playerAnchor.Owner.LocalScale = m_enemyAnchor.Owner.LocalScale = new(size, size, 1);
    }

    private int FindPlace(EncounterOwner? owner) => owner switch
    {
        BoardEncounterOwner { BoardTID: var board } =>
            GameManager.Session.Loader.LoadAsset<BoardTemplate>(board)?.Appearance?.SpriteTID ?? m_usualPlaceTID,
        HeroArenaEncounterOwner => m_ringTID,
        BossBattleEncounterOwner => m_bigTableTID,
        FactionStrongholdEncounterOwner => m_hallsTID,
        RotatingDungeonEncounterOwner => m_cellarsTID,
        _ => m_usualPlaceTID,
    };

    /// <param name="mirrored">Whether to reverse the order, so that the first place is nearest to the centre, as on the table.</param>
    /// <param name="fixedLevel">The level at which all of them fight, or null if each has their own.</param>
    /// <param name="keepsWounds">Whether the health of the records counts. Otherwise they start unhurt, and no health is shown.</param>
    /// <param name="enemyHealth">The health by position. The records of enemies don't contain it.</param>
    private void Introduce(
        CombatTeam? team, EntryListElement row, Label power, bool mirrored = false, SerializedProgressionState? fixedLevel = null,
        bool keepsWounds = false, IReadOnlyDictionary<int, float>? enemyHealth = null)
    {
        var session = GameManager.Session;
        var records = (team?.Combatants ?? []).Index();
        var hidden = CharacterEntryUIElementsFlagsHelpers.FromBools(
            false, hideShards: true, hideAlerts: true, hideHealth: !keepsWounds && enemyHealth is null, false);
        var level = fixedLevel is null ? null : new ProgressionSaveData(fixedLevel);
        var sum = 0;
        foreach (var (position, record) in mirrored ? records.Reverse() : records)
        {
            if (CombatantInstance.CreateUICombatant(session, record, level, inventory: team!.Inventory) is not { } fighter)
                continue;
            var data = new CharacterEntry.EntryInitData(fighter, hideFlags: hidden);
            var entry = row.AddEntry<CharacterEntry>(m_entryTID);

            // Ignore clicks, because they would open a window over the battle that is about to begin.
            entry?.Initialize(data, static _ => { });
            if (enemyHealth is not null)
                entry?.RefreshEnemyDeathAndHealth(enemyHealth.GetValueOrDefault(position, 1));
            sum += data.Power;
        }
        power.SetText("UI_AMOUNT", MadlibBlock.With("AMT", level is null ? team?.GetTeamPower(session) ?? 0 : sum));
    }
}
