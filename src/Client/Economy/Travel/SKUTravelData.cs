namespace MORV.Client;

/// <summary>One flight of one SKU: how much of it is still waiting, and how much each effect carries.</summary>
public sealed class SKUTravelData(
    string reason, SceneObject travelTarget, SceneObject? parentTarget, int amount, int travelEffectOverrideTID,
    Action<string, string>? completeCallback)
{
    private readonly Dictionary<TravelEffect, int> m_traveling = [];

    public string Reason => reason;
    public SceneObject? TravelTarget { get; private set; } = travelTarget;
    public SceneObject? ParentTarget { get; private set; } = parentTarget;

    /// <summary>0 for the effect that the reward names.</summary>
    public int TravelEffectOverrideTID => travelEffectOverrideTID;

    /// <summary>Called with the SKU and the reason.</summary>
    public Action<string, string>? CompleteCallback { get; set; } = completeCallback;

    /// <summary>The amount that no effect has taken yet.</summary>
    public int QueuedAmount { get; private set; } = amount;

    public int TravelingAmount => m_traveling.Values.Sum();
    public int TotalAmount => QueuedAmount + TravelingAmount;
    public bool IsComplete => QueuedAmount == 0 && m_traveling.Count == 0;

    /// <summary>The routine that starts the effects one after another.</summary>
    internal Routine? Launching { get; set; }

    /// <param name="effect">Null to drop the share.</param>
    public void StartTravel(int share, TravelEffect? effect)
    {
        QueuedAmount -= share;
        if (effect is not null)
            m_traveling[effect] = share;
    }

    /// <returns>False if the effect doesn't belong to this flight.</returns>
    public bool EndTravel(TravelEffect? effect) => effect is not null && m_traveling.Remove(effect);

    /// <summary>Removes the effects before they have arrived.</summary>
    public void AbortTravel()
    {
        Launching?.Cancel();
        foreach (var effect in m_traveling.Keys)
        {
            effect.ClearCallback();
            GameObjectPool.ReleaseToPool(effect);
        }
        m_traveling.Clear();
        TravelTarget = null;
        ParentTarget = null;
        QueuedAmount = 0;
    }
}
