namespace MORV.Client;

/// <summary>The loading screen of a battle: it introduces the two sides.</summary>
public sealed class CombatIntroUI : Component
{
    /// <summary>So many fill their half at the usual size.</summary>
    private const float FULL_SIDE = 4.8f;

    private const float LARGEST = 1.3f;

    /// <summary>From one figure to the next.</summary>
    private const float STEP = 112;

    private readonly Label m_encounterNameText = null!, m_playerPowerText = null!, m_enemyPowerText = null!;
    private readonly EntryListElement m_playerAnchor = null!, m_enemyAnchor = null!;
    private readonly int m_entryTID;

    /// <summary>Where they meet, out of focus.</summary>
    private readonly Image m_place = null!;

    [TemplateIDField] private readonly int m_usualPlaceTID, m_ringTID, m_bigTableTID, m_hallsTID, m_cellarsTID;

    protected override void OnActivated()
    {
        var session = GameManager.Session;
        var setUp = (GameManager.Instance.NextGamePhase as CombatPhase ?? GameManager.Instance.CurrentGamePhase as CombatPhase)?.InitInfo;
        m_encounterNameText.SetText(setUp?.EncounterCard?.Appearance?.m_name);
        m_place.ApplySprite(FindPlace(setUp?.Owner));

        // Of several teams a side only the first begins. All of the player's would seem stronger than they are beside one of the rival's.
        var first = setUp?.PlayerTeam?.Split(session.GameSettings.m_maxTeamSize).Find(static team => team.IsValid());
        Introduce(first, m_playerAnchor, m_playerPowerText, mirrored: true, setUp?.PlayerOverrideProgression);

        // A league's card has no waves of its own: there the only team is the rival's.
        // Without a generator the battle's own draws stay untouched.
        var wave = Math.Max(0, setUp?.EncounterCard?.GetDisplayWaveIndex(setUp) ?? 0);
        Introduce(setUp?.EnemyTeam?.GetCombatTeam(session, setUp, wave, rng: null, includeDead: false), m_enemyAnchor, m_enemyPowerText);

        // Both at the same size: who is larger shall be seen.
        FigureRow.MakeRoom(STEP, m_playerAnchor.GetEntryList<CharacterEntry>(), m_enemyAnchor.GetEntryList<CharacterEntry>());
        var size = Math.Min(FULL_SIDE / Math.Max(1, Math.Max(m_playerAnchor.EntryCount, m_enemyAnchor.EntryCount)), LARGEST);
        m_playerAnchor.Owner.LocalScale = m_enemyAnchor.Owner.LocalScale = new(size, size, 1);
    }

    private int FindPlace(EncounterOwner? owner) => owner switch
    {
        BoardEncounterOwner { BoardTID: var board } =>
            GameManager.Session.Loader.LoadAsset<BoardTemplate>(board)?.m_appearance?.SpriteTID ?? m_usualPlaceTID,
        HeroArenaEncounterOwner => m_ringTID,
        BossBattleEncounterOwner => m_bigTableTID,
        FactionStrongholdEncounterOwner => m_hallsTID,
        RotatingDungeonEncounterOwner => m_cellarsTID,
        _ => m_usualPlaceTID,
    };

    /// <param name="mirrored">The first place is the one nearest to the middle, as on the table.</param>
    /// <param name="fixedLevel">At which all of them fight; null: each at its own.</param>
    private void Introduce(
        CombatTeam? team, EntryListElement row, Label power, bool mirrored = false, SerializedProgressionState? fixedLevel = null)
    {
        var session = GameManager.Session;
        var records = team?.Combatants ?? [];
        var (level, sum) = (fixedLevel is null ? null : new ProgressionSaveData(fixedLevel), 0);
        foreach (var record in mirrored ? Enumerable.Reverse(records) : records)
        {
            if (CombatantInstance.CreateUICombatant(session, record, level, inventory: team!.Inventory) is not { } fighter)
                continue;
            var entry = new CharacterEntry.EntryInitData(fighter, hideFlags: CharacterEntryUIElementsFlags.HideHealth);

            // A click would open a window over the battle that begins.
            row.AddEntry<CharacterEntry>(m_entryTID)?.Initialize(entry, static _ => { });
            sum += entry.Power;
        }
        power.SetText("UI_AMOUNT", MadlibBlock.With("AMT", level is null ? team?.GetTeamPower(session) ?? 0 : sum));
    }
}
