namespace MORV.Shared;

/// <summary>The enemies' level and rank at each step of a ladder of difficulties.</summary>
public abstract class BaseEnemyDifficultyList : TemplateObject
{
    public abstract SerializedProgressionState? GetProgression(int index);
}

/// <summary>A ladder written out step by step.</summary>
[CreateETLObjectType("enemydifficultylist")]
public sealed class EnemyDifficultyList : BaseEnemyDifficultyList
{
    public SerializedProgressionStateList m_progressionList = [];

    public override SerializedProgressionState? GetProgression(int index) => m_progressionList.ElementAtOrDefault(index);
}

/// <summary>Which step of such a ladder is meant.</summary>
public sealed class EnemyDifficultyListIndexData(int index, bool isBoss) : EventData
{
    public int Index { get; } = index;
    public bool IsBoss { get; } = isBoss;
}
