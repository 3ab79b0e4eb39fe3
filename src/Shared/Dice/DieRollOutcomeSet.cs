namespace MORV.Shared;

/// <summary>The results of a set of dice. A talent can give one die a second result.</summary>
public sealed class DieRollOutcomeSet : EventData
{
    private readonly List<DieRollOutcome> m_outcomes = [];
    private Stack<DieRollOutcome>? m_spares;

    [PublicAPI] public event Action? OnOutcomesAdded;

    public IReadOnlyList<DieRollOutcome> Outcomes => m_outcomes;
    public int NumOutcomes => m_outcomes.Count;

    /// <summary>Removes all outcomes. Don't use them any more, because the next roll into this set reuses them.</summary>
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

    /// <summary>Returns the face indexes, which is how board rolls are sent.</summary>
    public List<int> GetFaceIndexes() => m_outcomes.ConvertAll(outcome => outcome.FaceIndex);

    public int GetTotal() => (int)MathF.Round(m_outcomes.Sum(outcome => outcome.Value));

    public int GetCountWithFace(int faceTID) => m_outcomes.Count(faceTID, static (outcome, face) => outcome.FaceTypeTID == face);

    public DieRollOutcome? GetBasicFaceOutcomeForDieInstance(ItemInstance die) =>
        m_outcomes.Find(die, static (outcome, die) => outcome.DieInstance == die && outcome.ShowsBasicFace);

    /// <summary>Makes every special face count as its die's weakest basic face too. Returns false if there were no special faces.</summary>
    public bool ModifyOutcome(DupeSpecialAsBasicFaceComponent _)
    {
        var rolled = m_outcomes.Count;
        for (var i = rolled - 1; i >= 0; i--)
        {
            var outcome = m_outcomes[i];
            var die = m_outcomes[i].DieInstance;
            if ((die.Die as CombatDieTypeComponent)?.m_specialFaceTID != outcome.FaceTypeTID
                || outcome.DieType is not { Tiers: [var weakest, ..] })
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

    /// <summary>Calculates a total, unless it already exists. Each face is rounded before it is added.</summary>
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
