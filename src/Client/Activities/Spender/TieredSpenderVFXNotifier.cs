namespace MORV.Client;

/// <summary>Tells where something is being bought, so that a tiered spender shows its award there. Each screen that sells has one.</summary>
public sealed class TieredSpenderVFXNotifier
{
    private readonly List<MORVActivityInstance> m_activeActivities = [];

    private SceneObject? m_anchor;

    /// <summary>Right before the request.</summary>
    public static void InitializeForPurchase(TieredSpenderVFXNotifier? notifier) => notifier?.InitializeForPurchase();

    /// <summary>The screen closes.</summary>
    public static void Deinitialize(TieredSpenderVFXNotifier? notifier) => notifier?.Deinitialize();

    /// <inheritdoc cref="OnValidate(SceneObject)"/>
    public static void OnValidate(TieredSpenderVFXNotifier? notifier, SceneObject defaultTransform) => notifier?.OnValidate(defaultTransform);

    /// <summary>Without an anchor of its own, the award is shown on the screen itself.</summary>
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
