using Platform.Goals;

namespace MORV.Shared;

/// <summary>Counts how often the player's heroes have gone for the guild's boss. Practising doesn't count.</summary>
public sealed class GuildBossHitsProgressCounter : ProgressCounterT<GuildBossHitsData>
{
    protected override int GetProgressForEventInternal(GoalInstance goal, GuildBossHitsData data) => data.Hits;
}

/// <summary>A fight against the guild's boss is over.</summary>
public sealed class GuildBossHitsData(int hits) : EventData
{
    public int Hits { get; } = hits;
}
