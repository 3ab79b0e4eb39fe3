namespace MORV.Shared;

/// <summary>Owns the fights against the guild's boss. Each boss has a team of its own.</summary>
public abstract class GuildBossFightEncounterOwner(int encounterTID = tid.NULL) : EncounterOwner
{
    private readonly int m_encounterTID = encounterTID;

    public int EncounterTID => m_encounterTID;

    public override int GetTeamTypeTID(GameSession session) => m_encounterTID;

    public override string GetAnalyticCombatType() => "guildBossFight_encounter";
}
