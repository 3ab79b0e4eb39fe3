namespace MORV.Shared;

/// <summary>The level and rank of a fighter who is being created.</summary>
public sealed class CombatantProgressionEventData(ProgressionSaveData? saveData) : EventData
{
    public ProgressionSaveData? SaveData { get; } = saveData;

    public override EventData Clone() => new CombatantProgressionEventData(SaveData);
}

/// <summary>The fraction of its health with which a fighter is created.</summary>
public sealed class CombatantStartingHealthEventData(float startingHealth) : EventData
{
    public float StartingHealth { get; } = startingHealth;

    public override EventData Clone() => new CombatantStartingHealthEventData(StartingHealth);
}

/// <summary>The skill that is being played.</summary>
public sealed class ExecutingSkillEventData(CombatantSkillInstance skill) : EventData
{
    public CombatantSkillInstance Skill { get; } = skill;

    public override EventData Clone() => new ExecutingSkillEventData(Skill);
}
