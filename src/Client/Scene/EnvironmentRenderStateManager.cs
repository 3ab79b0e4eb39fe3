namespace MORV.Client;

/// <summary>Decides whose light is on the table: that of the visual that asked last.</summary>
[StartsWithGame(StartOrder.RenderState)]
public sealed class EnvironmentRenderStateManager : MonoSingleton<EnvironmentRenderStateManager>
{
    private readonly Stack<(int StateTID, AppearanceVisual Visual)> m_states = [];
    private readonly EnvironmentRenderState m_defaultState = new();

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

    private void Apply()
    {
        foreach (var table in Scene.All<LitTable>())
            table.Show(Current);
    }
}
