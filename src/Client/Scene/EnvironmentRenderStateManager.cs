namespace MORV.Client;

/// <summary>Decides which lighting the table has: that of the visual that set one last.</summary>
[StartsWithGame(StartOrder.RenderState)]
public sealed class EnvironmentRenderStateManager : MonoSingleton<EnvironmentRenderStateManager>
{
    private readonly Stack<(int StateTID, AppearanceVisual Visual)> m_states = [];
    private readonly EnvironmentRenderState m_defaultState = new();
    private Routine? m_blend;

    public EnvironmentRenderState Current =>
        (m_states.TryPeek(out var top) ? AssetCacher.Instance.CacheAsset<EnvironmentRenderState>(top.StateTID) : null) ?? m_defaultState;

    public void PushState(int stateTID, AppearanceVisual visual)
    {
        m_states.Push((stateTID, visual));
        Apply();
    }

    public void PopState()
    {
        m_states.TryPop(out _);
        while (m_states.TryPeek(out var top) && !top.Visual.Alive())
            m_states.Pop();
        Apply();
    }

    /// <summary>Replaces the state on top.</summary>
    /// <param name="seconds">How long the change takes, 0 for an immediate one.</param>
    public void ReplaceState(int stateTID, AppearanceVisual visual, float seconds)
    {
        var before = Current;
        m_states.TryPop(out _);
        m_states.Push((stateTID, visual));
        var after = Current;
        Apply();
        if (seconds > 0 && before != after)
            m_blend = StartRoutine(Smooth.Over(seconds, t => Show(before.Lerp(after, t))));
    }

    private static void Show(EnvironmentRenderState state)
    {
        foreach (var table in Scene.All<LitTable>())
            table.Show(state);
    }

    private void Apply()
    {
        m_blend?.Cancel();
        Show(Current);
    }
}
