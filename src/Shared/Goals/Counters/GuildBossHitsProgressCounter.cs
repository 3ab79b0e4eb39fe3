using Platform.Goals;

namespace MORV.Shared;

/// <summary>Counts the attacks of the player's heroes on the guild boss. Practice fights don't count.</summary>
public sealed class GuildBossHitsProgressCounter : ProgressCounterT<GuildBossHitsData>
{
    protected override int GetProgressForEventInternal(GoalInstance goal, GuildBossHitsData data) => data.Hits;
}

/// <summary>Posted after a fight against the guild boss.</summary>
public sealed class GuildBossHitsData(int hits) : EventData
{
    public int Hits { get; } = hits;
}
