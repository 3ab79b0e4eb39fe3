namespace MORV.Shared;

/// <summary>What a set of dice shows. A talent can give one die a second outcome.</summary>
public sealed class DieRollOutcomeSet : EventData
{
    private readonly List<DieRollOutcome> m_outcomes = [];
    private Stack<DieRollOutcome>? m_spares;

    public event Action? OnOutcomesAdded;

    public IReadOnlyList<DieRollOutcome> Outcomes => m_outcomes;
    public int NumOutcomes => m_outcomes.Count;

    /// <summary>Its outcomes must not be read any more: the next roll into this set fills them anew.</summary>
    public void Clear()
    {
        foreach (var outcome in m_outcomes)
            (m_spares ??= []).Push(outcome);
        m_outcomes.Clear();
    }

    public void AddOutcome(DieRollOutcome? outcome)
    {
        if (outcome is not null)
            m_outcomes.Add(outcome);
    }

    public DieRollOutcome? GetOutcomeForDieIndex(int dieIndex) =>
        m_outcomes.Find(dieIndex, static (outcome, index) => outcome.DieIndex == index);

    public float GetValueForActiveOutcome() => m_outcomes.Find(static outcome => outcome.IsActiveOutcome)?.Value ?? 0;

    /// <summary>What a roll on the board is sent as.</summary>
    public List<int> GetFaceIndexes() => m_outcomes.ConvertAll(outcome => outcome.FaceIndex);

    public int GetTotal() => (int)MathF.Round(m_outcomes.Sum(outcome => outcome.Value));

    public int GetCountWithFace(int faceTID) => m_outcomes.Count(faceTID, static (outcome, face) => outcome.FaceTypeTID == face);

    public DieRollOutcome? GetBasicFaceOutcomeForDieInstance(ItemInstance die) =>
        m_outcomes.Find(die, static (outcome, die) => outcome.DieInstance == die && outcome.ShowsBasicFace);

    /// <summary>Lets every special face also count as its die's weakest basic face. False when none was rolled.</summary>
    public bool ModifyOutcome(DupeSpecialAsBasicFaceComponent _)
    {
        var rolled = m_outcomes.Count;
        for (var i = rolled - 1; i >= 0; i--)
        {
            var (outcome, die) = (m_outcomes[i], m_outcomes[i].DieInstance);
            if ((die.Die as CombatDieTypeComponent)?.m_specialFaceTID != outcome.FaceTypeTID
                || outcome.DieType is not { m_tiers: [var weakest, ..] })
                continue;

            m_outcomes.Add(DieRollOutcome.ForFaceType(die, outcome.DieIndex, weakest.m_faceTypeTID));
            if (die.Owner?.Combat is { Verbose: true } battle)
                battle.LogCombatStatus($"Duping special face {die.Template.name}");
        }
        if (m_outcomes.Count == rolled)
            return false;
        OnOutcomesAdded?.Invoke();
        return true;
    }

    internal DieRollOutcome? TakeSpare() => m_spares?.TryPop(out var spare) == true ? spare : null;

    public string GenerateDebugString(AssetLoader loader) =>
        string.Concat(
            m_outcomes.Select(
                outcome => $"{loader.LoadAsset<DieFaceDescriptor>(outcome.FaceTypeTID)?.name}_{outcome.FaceTypeTID} "));
}

/// <summary>The sum of the basic faces that were rolled, for each type of combat die.</summary>
public sealed class BasicFaceRollEventData : EventData
{
    public Dictionary<int, int> RollTotals { get; } = [];

    /// <summary>Each face is rounded before it is added. A total that is there stays.</summary>
    public void InitRollTotal(int dieTypeTID, DieRollOutcomeSet outcomes)
    {
        var total = 0;
        for (var i = 0; i < outcomes.NumOutcomes; i++)
        {
            if (outcomes.Outcomes[i] is { ShowsBasicFace: true } outcome && outcome.DieType?.TID == dieTypeTID)
                total += CombatEquations.Round(outcome.Value);
        }
        RollTotals.TryAdd(dieTypeTID, total);
    }
}
