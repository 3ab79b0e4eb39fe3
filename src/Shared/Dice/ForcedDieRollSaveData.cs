namespace MORV.Shared;

/// <summary>Rolls of the service that the tutorial or the console has decided beforehand, by name.</summary>
public sealed class ForcedDieRollSaveData : CGSSaveData
{
    private readonly Dictionary<string, ForcedDieRollContainer> m_rolls = [];

    public override string PersistObjectName => "ForcedDieRolls";

    public void SetForcedRoll(string name, IEnumerable<ForcedDieRollEntry> dice) => m_rolls[name] = new() { m_entries = [.. dice] };

    /// <summary>The roll of that name, which serves once; null when there is none.</summary>
    public IReadOnlyDictionary<int, (int FaceIndex, int FaceType)>? TakeForcedRoll(string? name) =>
        name is not null && m_rolls.Remove(name, out var roll) ? roll.ForcedRolls : null;

    public sealed class ForcedDieRollContainer
    {
        public List<ForcedDieRollEntry> m_entries = [];

        public IReadOnlyDictionary<int, (int FaceIndex, int FaceType)> ForcedRolls =>
            m_entries.DistinctBy(entry => entry.m_dieIndex)
                .ToDictionary(entry => entry.m_dieIndex, entry => (entry.m_faceIndex, entry.m_faceType));
    }
}

/// <summary>The face that one die of a set must show.</summary>
public sealed class ForcedDieRollEntry
{
    public int m_dieIndex;

    /// <summary>Negative: the face type decides.</summary>
    public int m_faceIndex;

    [TemplateIDField(typeof(DieFaceDescriptor))] public int m_faceType;
}
