namespace MORV.Client;

/// <summary>One travel of one SKU that has started: how much of it still waits, and which effect carries how much.</summary>
public sealed class SKUTravelData(
    string reason, SceneObject travelTarget, SceneObject? parentTarget, int amount, int travelEffectOverrideTID,
    Action<string, string>? completeCallback)
{
    private readonly Dictionary<TravelEffect, int> m_traveling = [];

    public string Reason => reason;
    public SceneObject? TravelTarget { get; private set; } = travelTarget;
    public SceneObject? ParentTarget { get; private set; } = parentTarget;

    /// <summary>0: the effect that the reward names.</summary>
    public int TravelEffectOverrideTID => travelEffectOverrideTID;

    /// <summary>With SKU and reason.</summary>
    public Action<string, string>? CompleteCallback { get; set; } = completeCallback;

    /// <summary>What no effect has taken yet.</summary>
    public int QueuedAmount { get; private set; } = amount;

    public int TravelingAmount => m_traveling.Values.Sum();
    public int TotalAmount => QueuedAmount + TravelingAmount;
    public bool IsComplete => QueuedAmount == 0 && m_traveling.Count == 0;

    /// <summary>Sends off its effects, one after the other.</summary>
    internal Routine? Launching { get; set; }

    /// <param name="effect">Null: the share is dropped.</param>
    public void StartTravel(int share, TravelEffect? effect)
    {
        QueuedAmount -= share;
        if (effect is not null)
            m_traveling[effect] = share;
    }

    /// <returns>False: the effect is none of its own.</returns>
    public bool EndTravel(TravelEffect? effect) => effect is not null && m_traveling.Remove(effect);

    /// <summary>Its effects vanish without having arrived.</summary>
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
