namespace MORV.Shared;

/// <summary>Small things that many parts of a battle need.</summary>
public static class CombatHelpers
{
    // Each battle speed can have its own sounds.
    public const string ONEX_SOUND_CONTEXT_NAME = "1x";
    public const string TWOX_SOUND_CONTEXT_NAME = "2x";
    public const string FOURX_SOUND_CONTEXT_NAME = "4x";

    /// <summary>Whether any fighter who started on this team is still alive, whichever team they fight for now.</summary>
    public static bool IsTeamAlive(CombatInstance combat, CombatTeamID team)
    {
        foreach (var fighter in combat.AllCombatants)
        {
            if (fighter.OriginalTeam == team && fighter.IsAlive)
                return true;
        }
        return false;
    }

    public static bool IsTeamAlive(List<CombatantInstance> fighters) => fighters.Exists(static fighter => fighter.IsAlive);

    /// <param name="skill">The skill of a fighter or a rune in a battle.</param>
    public static SkillSequenceStepPlayer CreatePlayer(SkillInstance skill, EventParticipant participant) =>
        SkillSequenceStepPlayer.Start(skill.Combat!, participant, skill, skill.Template.SequenceTID);

    /// <returns>Null if there is no such sequence.</returns>
    public static SkillSequenceStepPlayer? CreatePlayer(CombatInstance combat, EventParticipant participant, int sequenceTID) =>
        combat.GameSession.Loader.LoadAsset<SkillSequenceTemplate>(sequenceTID) is null
            ? null
            : SkillSequenceStepPlayer.Start(combat, participant, null, sequenceTID);

    /// <summary>Creates a console battle against an encounter, or returns null if there is no such encounter.</summary>
    /// <param name="randomTeamSize">How many of the player's heroes to draw at random. If negative, the board team is used.</param>
    public static CombatPhaseInitInfo? CreateTestCombatInitInfo(GameSession session, int encounterTID, int randomTeamSize = -1)
    {
        if (session.Loader.LoadAsset<EncounterCardTemplate>(encounterTID) is not { } card)
            return null;
        if (randomTeamSize < 0)
            return CombatPhaseInitInfo.CreateTestInitInfo(session, card, null, session.BoardTeam);

        List<string> heroes = [.. session.Combatants.Where(hero => hero.m_unlocked).Select(hero => hero.InventoryID)];
        heroes.Shuffle(session.RNG.SystemRNG);
        return CombatPhaseInitInfo.CreateTestInitInfo(session, card, null, [.. heroes.Take(randomTeamSize)]);
    }

    public static EventParticipant CreateCombatantCreateParticipant(GameSession session, CombatPhaseInitInfo initInfo) =>
        new(session, initInfo);
}
