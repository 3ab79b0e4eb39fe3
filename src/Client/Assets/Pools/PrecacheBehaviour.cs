/// <summary>Prepares one copy of each of these layouts before its own object needs them.</summary>
public sealed class PrecacheBehaviour : Component, IPrecache
{
    [FromLayout] private readonly List<int> m_precacheTIDs = [];

    public void OnPrecache(bool async) => PrefillHelper.CacheAndPrefill(m_precacheTIDs, 1);

    protected override void OnCreated() => OnPrecache(async: false);
}
