namespace MORV.Shared;

/// <summary>What the tutorial or the console has decided beforehand: rolls of the service, by name, and a card.</summary>
public sealed class ForcedDieRollSaveData : CGSSaveData
{
    private readonly Dictionary<string, ForcedDieRollContainer> m_rolls = [];

    /// <summary>Drawn next, from whatever deck; 0: none.</summary>
    public int m_nextCardTID;

    public override string PersistObjectName => "ForcedDieRolls";

    public void SetForcedRoll(string name, IEnumerable<ForcedDieRollEntry> dice) => m_rolls[name] = new() { m_entries = [.. dice] };

    /// <summary>The roll of that name, which serves once; null when there is none.</summary>
    public IReadOnlyDictionary<int, (int FaceIndex, int FaceType)>? TakeForcedRoll(string? name) =>
        name is not null && m_rolls.Remove(name, out var roll) ? roll.ForcedRolls : null;

    /// <summary>The card that is to be drawn now, which serves once; 0: chance decides.</summary>
    public int TakeForcedCard()
    {
        (var cardTID, m_nextCardTID) = (m_nextCardTID, 0);
        return cardTID;
    }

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
