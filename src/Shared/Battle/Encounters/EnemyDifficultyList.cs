namespace MORV.Shared;

/// <summary>The enemies' level and rank for each step of increasing difficulty.</summary>
public abstract class BaseEnemyDifficultyList : TemplateObject
{
    public abstract SerializedProgressionState? GetProgression(int index);
}

/// <summary>A list with a separate entry for each step.</summary>
[CreateETLObjectType("enemydifficultylist")]
public sealed class EnemyDifficultyList : BaseEnemyDifficultyList
{
    public SerializedProgressionStateList m_progressionList = [];

    public override SerializedProgressionState? GetProgression(int index) => m_progressionList.ElementAtOrDefault(index);
}

/// <summary>The index into a <see cref="BaseEnemyDifficultyList"/> that applies to the current enemies.</summary>
public sealed class EnemyDifficultyListIndexData(int index, bool isBoss) : EventData
{
    public int Index { get; } = index;
    public bool IsBoss { get; } = isBoss;
}
