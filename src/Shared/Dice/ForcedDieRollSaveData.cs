namespace MORV.Shared;

/// <summary>Results that a tutorial or the console has set in advance: named dice rolls for the service, and the next card.</summary>
public sealed class ForcedDieRollSaveData : CGSSaveData
{
    private readonly Dictionary<string, ForcedDieRollContainer> m_rolls = [];

    /// <summary>The next card that is drawn from any deck; 0 for none.</summary>
    public int m_nextCardTID;

    public override string PersistObjectName => "ForcedDieRolls";

    public void SetForcedRoll(string name, IEnumerable<ForcedDieRollEntry> dice) => m_rolls[name] = new() { m_entries = [.. dice] };

    /// <summary>Returns the roll with this name and removes it, or returns null if there is none.</summary>
    public IReadOnlyDictionary<int, (int FaceIndex, int FaceType)>? TakeForcedRoll(string? name) =>
        name is not null && m_rolls.Remove(name, out var roll) ? roll.ForcedRolls : null;

    /// <summary>Returns the card to draw now and removes it. 0 means that a card is drawn at random.</summary>
    public int TakeForcedCard()
    {
        var cardTID = m_nextCardTID;
        m_nextCardTID = 0;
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

    /// <summary>If negative, the face type is used instead.</summary>
    public int m_faceIndex;

    [TemplateIDField(typeof(DieFaceDescriptor))] public int m_faceType;
}
