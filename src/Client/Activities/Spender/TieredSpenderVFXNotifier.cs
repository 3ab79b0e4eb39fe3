namespace MORV.Client;

/// <summary>Remembers where something is being bought, so that a tiered spender can show the new points there.</summary>
public sealed class TieredSpenderVFXNotifier
{
    private readonly List<MORVActivityInstance> m_activeActivities = [];

    private SceneObject? m_anchor;

    /// <summary>Called right before the purchase is requested.</summary>
    public static void InitializeForPurchase(TieredSpenderVFXNotifier? notifier) => notifier?.InitializeForPurchase();

    /// <summary>Called when the screen closes.</summary>
    public static void Deinitialize(TieredSpenderVFXNotifier? notifier) => notifier?.Deinitialize();

    /// <inheritdoc cref="OnValidate(SceneObject)"/>
    public static void OnValidate(TieredSpenderVFXNotifier? notifier, SceneObject defaultTransform) => notifier?.OnValidate(defaultTransform);

    /// <summary>Uses the screen itself as the place if none was set.</summary>
    public void OnValidate(SceneObject defaultTransform)
    {
        if (m_anchor is null && defaultTransform.Box is not null)
            m_anchor = defaultTransform;
    }

    public void InitializeForPurchase()
    {
        if (!ActivityManager.HasInstance)
            return;
        MORVActivityManager.Instance.GetActiveActivities<TieredSpenderActivityBase>(m_activeActivities);
        if (m_activeActivities.Count > 0)
            MORVActivityManager.Instance.SetTieredSpenderVFXAnchor(m_anchor);
    }

    public void Deinitialize()
    {
        m_activeActivities.Clear();
        if (ActivityManager.IsUsable && MORVActivityManager.Instance.TieredSpenderVFXAnchor == m_anchor)
            MORVActivityManager.Instance.SetTieredSpenderVFXAnchor(null);
    }
}
