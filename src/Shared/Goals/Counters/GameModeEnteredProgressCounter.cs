using Platform.Goals;

namespace MORV.Shared;

/// <summary>Counts visits to an activity.</summary>
public sealed class GameModeEnteredProgressCounter : ProgressCounterT<GameModeEnteredData>
{
    public const string BOSS_BATTLE = "Boss Battle";
    public const string HERO_ARENA = "Hero Arena";
    public const string TOWER = "Tower";
    public const string GUILD_BOSS_FIGHT = "GuildBossFight";

    /// <summary>One of the constants above.</summary>
    public string m_modeName = "";

    protected override int GetProgressForEventInternal(GoalInstance goal, GameModeEnteredData data) => data.ModeName == m_modeName ? 1 : 0;
}

public sealed class GameModeEnteredData(string modeName) : EventData
{
    public string ModeName { get; } = modeName;
}
