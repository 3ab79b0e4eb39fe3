namespace MORV.Client;

public enum DiceVisualizationType { NONE, BOARD, COMBAT, UI }

/// <summary>Shows rolls whose outcome is already decided, and holds the outcomes that a tutorial or the console has set in advance.</summary>
public sealed class DiceVisualizationManager : MonoSingleton<DiceVisualizationManager>
{
    private readonly List<DiceVisualization> m_visualizations = [];
    private Dictionary<int, (int FaceIndex, int FaceType)>? m_forcedRolls;
    private List<string>? m_serviceRollNames;
    private bool m_clearServiceRollsOnUse;

    /// <summary>The latest roll; null if none is shown.</summary>
    public DiceVisualization? PrimaryVisualization => m_visualizations.LastOrDefault();

    /// <summary>Whether the game waits after the dice have come to rest.</summary>
    public bool PauseOnOutcome { get; set; }

    /// <summary>Throws dice. On a board or in combat, the dice of the previous roll are removed first.</summary>
    /// <param name="position">The middle of the row in which the dice come to rest.</param>
    /// <param name="speed">Infinite if the dice still wait to be thrown.</param>
    /// <param name="onComplete">Called once, when the player has had time to see the result, or at once if there is nothing to show.</param>
    /// <param name="onRest">Called before that, as soon as the dice lie still.</param>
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

    /// <summary>Removes a roll. If its callback hasn't been called yet, it never will be.</summary>
    public void Remove(DiceVisualization visualization)
    {
        if (m_visualizations.Remove(visualization) && visualization.Alive())
            visualization.Deinit();
    }

    public void Clear() => m_visualizations.ToList().ForEach(Remove);

    /// <summary>Sets the outcome of the next roll. If a die is listed twice, the last entry counts. An empty list changes nothing.</summary>
    public void ForceDiceRolls(IReadOnlyList<ForcedDieRollEntry>? rolls)
    {
        if (rolls is not { Count: > 0 })
            return;
        m_forcedRolls = [];
        foreach (var roll in rolls)
            m_forcedRolls[roll.m_dieIndex] = (roll.m_faceIndex, roll.m_faceType);
    }

    /// <summary>Sets the outcome of a single die, and discards all others. Ignored if either index is -1.</summary>
    public void ForceSingleDieRoll(int dieIndex, int faceIndex, int faceType)
    {
        if (dieIndex != -1 && faceIndex != -1)
            m_forcedRolls = new() { [dieIndex] = (faceIndex, faceType) };
    }

    /// <summary>Clears only the outcomes of the game's own rolls, not the names of rolls that are stored on the service.</summary>
    public void ClearForcedRolls() => m_forcedRolls = null;

    /// <summary>Returns the forced rolls, and removes them, because they are only used once.</summary>
    public IReadOnlyDictionary<int, (int FaceIndex, int FaceType)>? GetForcedRolls()
    {
        var rolls = m_forcedRolls;
        m_forcedRolls = null;
        return rolls;
    }

    /// <param name="names">The names of rolls that are stored on the service.</param>
    public void SetNextServiceForcedDiceRolls(IReadOnlyList<string>? names, bool clearOnUse)
    {
        m_serviceRollNames = names is { Count: > 0 } ? [.. names] : null;
        m_clearServiceRollsOnUse = clearOnUse;
    }

    public List<string>? GetNextServiceForcedDiceRolls()
    {
        var names = m_serviceRollNames;
        if (m_clearServiceRollsOnUse)
            m_serviceRollNames = null;
        return names;
    }

    [PublicAPI]
    public string? GetNextServiceForcedDieRoll() => GetNextServiceForcedDiceRolls()?[0];

    /// <summary>Uses a single name for both players of a wager.</summary>
    public void DuplicateForcedDieRoll()
    {
        if (m_serviceRollNames is [var name])
            m_serviceRollNames = [name, name];
    }
}
