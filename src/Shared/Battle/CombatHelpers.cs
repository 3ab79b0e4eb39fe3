namespace MORV.Shared;

/// <summary>Small things that many parts of a battle need.</summary>
public static class CombatHelpers
{
    /// <summary>Somebody who came with this side still lives, whomever it fights for now.</summary>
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

    /// <returns>Null for a skill outside a battle.</returns>
    public static SkillSequenceStepPlayer? CreatePlayer(SkillInstance skill, EventParticipant participant) =>
        skill.Combat is null ? null : new SkillSequenceStepPlayer(skill, participant);

    /// <returns>Null if there is no such sequence.</returns>
    public static SkillSequenceStepPlayer? CreatePlayer(CombatInstance combat, EventParticipant participant, int sequenceTID) =>
        combat.GameSession.Loader.LoadAsset<SkillSequenceTemplate>(sequenceTID) is null
            ? null
            : new SkillSequenceStepPlayer(combat, participant, sequenceTID);

    public static EventParticipant CreateCombatantCreateParticipant(GameSession session, CombatPhaseInitInfo initInfo) => new(session, initInfo);
}
