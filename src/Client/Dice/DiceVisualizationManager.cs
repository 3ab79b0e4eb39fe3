namespace MORV.Client;

public enum DiceVisualizationType { NONE, BOARD, COMBAT, UI }

/// <summary>Shows rolls whose outcome is decided, and holds the rolls that a tutorial or the console has fixed beforehand.</summary>
public sealed class DiceVisualizationManager : MonoSingleton<DiceVisualizationManager>
{
    private readonly List<DiceVisualization> m_visualizations = [];
    private Dictionary<int, (int FaceIndex, int FaceType)>? m_forcedRolls;
    private List<string>? m_serviceRollNames;
    private bool m_clearServiceRollsOnUse;

    /// <summary>The newest.</summary>
    public DiceVisualization? PrimaryVisualization => m_visualizations.LastOrDefault();

    /// <summary>While set, dice that have come to rest wait before the game goes on.</summary>
    public bool PauseOnOutcome { get; set; }

    /// <summary>Throws the dice. Those of the last roll of the board, or of the battle, are taken off the table first.</summary>
    /// <param name="position">The middle of the row in which they come to rest.</param>
    /// <param name="speed">Infinite: the dice haven't been thrown yet.</param>
    /// <param name="onComplete">Called once, when the outcome has been seen; at once when there is nothing to show.</param>
    /// <param name="onRest">Called before that, as soon as the dice lie.</param>
    public DiceVisualization? ShowRoll(
        DiceVisualizationType type, DieRollOutcomeSet outcomes, BaseCamera? camera, Vector3 position, Quaternion rotation, float speed,
        Action? onComplete, Action? onRest = null)
    {
        if (type != DiceVisualizationType.UI)
            m_visualizations.FindAll(shown => shown.Type == type).ForEach(Remove);
        if (MORVUISettings.Instance.GetDiceVisualization(type) is not { } roll)
        {
            onRest?.Invoke();
            onComplete?.Invoke();
            return null;
        }

        m_visualizations.Add(roll);
        roll.Owner.Position = position;
        roll.Owner.Rotation = rotation;
        roll.Owner.IsActive = true;
        roll.Show(type, outcomes, camera, speed, onRest, onComplete);
        return roll;
    }

    /// <summary>Its callback is dropped, if it has not come yet.</summary>
    public void Remove(DiceVisualization visualization)
    {
        if (m_visualizations.Remove(visualization) && visualization.Alive())
            visualization.Deinit();
    }

    public void Clear() => m_visualizations.ToList().ForEach(Remove);

    /// <summary>Of a die that is listed twice, the last entry counts. An empty list changes nothing.</summary>
    public void ForceDiceRolls(IReadOnlyList<ForcedDieRollEntry>? rolls)
    {
        if (rolls is not { Count: > 0 })
            return;
        m_forcedRolls = [];
        foreach (var roll in rolls)
            m_forcedRolls[roll.m_dieIndex] = (roll.m_faceIndex, roll.m_faceType);
    }

    /// <summary>In place of all others. Ignored without a die, or without one of its faces.</summary>
    public void ForceSingleDieRoll(int dieIndex, int faceIndex, int faceType)
    {
        if (dieIndex != -1 && faceIndex != -1)
            m_forcedRolls = new() { [dieIndex] = (faceIndex, faceType) };
    }

    /// <summary>Not the names of rolls that the service keeps.</summary>
    public void ClearForcedRolls() => m_forcedRolls = null;

    /// <summary>They serve once.</summary>
    public IReadOnlyDictionary<int, (int FaceIndex, int FaceType)>? GetForcedRolls()
    {
        (var rolls, m_forcedRolls) = (m_forcedRolls, null);
        return rolls;
    }

    /// <param name="names">Of rolls that the service keeps.</param>
    public void SetNextServiceForcedDiceRolls(IReadOnlyList<string>? names, bool clearOnUse) =>
        (m_serviceRollNames, m_clearServiceRollsOnUse) = (names is { Count: > 0 } ? [.. names] : null, clearOnUse);

    public List<string>? GetNextServiceForcedDiceRolls()
    {
        var names = m_serviceRollNames;
        if (m_clearServiceRollsOnUse)
            m_serviceRollNames = null;
        return names;
    }

    public string? GetNextServiceForcedDieRoll() => GetNextServiceForcedDiceRolls()?[0];

    /// <summary>A single name then serves both players of a wager.</summary>
    public void DuplicateForcedDieRoll()
    {
        if (m_serviceRollNames is [var name])
            m_serviceRollNames = [name, name];
    }
}
