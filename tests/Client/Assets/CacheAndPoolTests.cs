using static AssetCacher;

namespace MORV.Tests;

public sealed class CacheAndPoolTests : IDisposable
{
    private static readonly int sm_row = TestContent.Id("screens/UI/Meter"), sm_other = TestContent.Id("screens/UI/Scrim");
    private static readonly int sm_template = TestContent.Id("settings/precache");

    private readonly App m_app = App.Headless(new() { Content = Repository.Content });

    public CacheAndPoolTests()
    {
        m_app.WaitsForLoads = true;
        ClientStart.Prepare(TestContent.Library.Index, Repository.Art);
    }

    private static AssetCacher Cacher => AssetCacher.Instance;

    public void Dispose() => m_app.Dispose();

    [Fact]
    public void An_entry_is_flushed_when_its_time_has_run_out_unless_it_is_permanent()
    {
        var template = Cacher.CacheAsset<TemplateObject>(sm_template, ttl: 2, FlushMethod.Destroy);
        var layout = Cacher.CacheAsset($"TID:{(uint)sm_row}", ttl: 1, FlushMethod.Destroy)!;
        Cacher.CacheAsset(sm_other, ttl: 1, FlushMethod.NeverFlush);
        Assert.Same(layout.Get<Image>(), Cacher.CacheAsset<Image>(sm_row));

        Cacher.ClearCache(reclaimMemory: false);
        Assert.Equal((true, true, true), (Cacher.IsAssetCached(sm_template), layout.IsDestroyed, Cacher.IsAssetCached(sm_other)));

        Cacher.ReduceCachedItemTTL(sm_template, 1);
        Assert.NotSame(template, Cacher.CacheAsset<TemplateObject>(sm_template));
        Assert.True(Cacher.CacheAsset(sm_row).Alive());
        Cacher.CacheAsset(sm_row)!.Destroy();
        Assert.True(Cacher.CacheAsset(sm_row).Alive());

        Cacher.ResetCache();
        Assert.Equal([sm_other], new[] { sm_template, sm_row, sm_other }.Where(Cacher.IsAssetCached));
    }

    [Fact]
    public void A_layout_that_the_caller_has_loaded_is_cached_and_prefilled_under_its_own_id()
    {
        var layout = AssetFactory.Instance.LoadAsset<SceneObject>(sm_row);

        PrefillHelper.PrefillAsync(layout, highPriorityCount: 2, lowPriorityCount: 2, FlushMethod.Remove);

        Assert.True(m_app.RunUntil(() => !PrefillHelper.AsyncCaching));
        Assert.Equal((true, 2), (Cacher.IsAssetCached(sm_row), GameObjectPool.GetPool(sm_row)?.CountInactive));
    }

    [Fact]
    public void A_batch_reports_each_id_once_and_always_completes()
    {
        var told = new List<(int, bool)>();
        var completions = 0;

        Cacher.CacheAssetsAsync(
            [sm_row, sm_row, 0, sm_template], 1, () => completions++, null, (id, asset, _, _) => told.Add((id, asset is not null)));
        Cacher.CacheAssetsAsync([sm_other], 1, () => completions++, cancel: () => true);

        Assert.True(m_app.RunUntil(() => completions == 2));
        Assert.Equivalent(new[] { (sm_row, false), (0, false), (sm_row, true), (sm_template, true) }, told, strict: true);
        Assert.False(Cacher.IsAssetCached(sm_other));
    }

    [Fact]
    public void Empty_pools_are_unloaded_after_five_minutes_unless_a_copy_is_in_use()
    {
        var unloaded = new List<int>();
        GameObjectPool.OnPoolUnloaded += unloaded.Add;
        var row = GameObjectPool.GetFromPool(sm_row)!;
        var other = GameObjectPool.GetFromPool(sm_other)!;
        GameObjectPool.ReleaseToPool(row);
        GameObjectPool.ReleaseToPool(row);
        GameObjectPool.ReleaseToPool(other);
        Assert.Same(row, GameObjectPool.GetPool(sm_row)!.Get());

        m_app.Run(GameObjectPool.UNLOAD_AFTER_SECS - 1, step: 0.25f);
        Assert.Empty(unloaded);
        m_app.Run(2, step: 0.25f);

        Assert.Equal([sm_other], unloaded);
        Assert.Equal((true, false), (row.Alive(), other.Alive()));
        Assert.NotSame(row, GameObjectPool.GetFromPool(sm_row));
    }

    [Fact]
    public void A_pooled_copy_that_was_in_a_list_is_placed_elsewhere_like_a_new_one()
    {
        var list = new SceneObject("list", withBox: true);
        var place = new SceneObject("place", withBox: true);
        list.Add<Row>().Padding = new(40, 0, 0, 0);
        var copy = GameObjectPool.GetFromPool(sm_row, list)!;
        var asNew = PlaceOf(copy);
        copy.IsActive = true;
        m_app.Run(0.1f);
        Assert.NotEqual(asNew, PlaceOf(copy));

        // A hand of cards also rotates and fades its copies.
        copy.LocalAngles = new(0, 0, 4);
        copy.LocalScale = new(0.2f);
        copy.Box!.Alpha = 0;
        GameObjectPool.ReleaseToPool(copy);

        Assert.Same(copy, GameObjectPool.GetFromPool(sm_row, place));
        Assert.Equal(asNew, PlaceOf(copy));

        static (Vector2, Vector2, Vector2, Vector2, Vector3, Vector3, float) PlaceOf(SceneObject it) => (
            it.Box!.AnchorMin, it.Box.AnchorMax, it.Box.SizeDelta, it.Box.AnchoredPosition, it.LocalAngles, it.LocalScale, it.Box.Alpha);
    }

    [Fact]
    public void A_list_that_is_filled_again_with_the_same_copies_arranges_them()
    {
        var list = new SceneObject("list", withBox: true);
        list.Add<Column>();
        var copies = Fill();
        var places = Places();
        Assert.NotEqual(places[0], places[1]);

        GameObjectPool.ReleaseToPool(copies[1]);
        GameObjectPool.ReleaseToPool(copies[0]);

        Assert.Equal(copies, Fill());
        Assert.Equal(places, Places());

        SceneObject[] Fill()
        {
            SceneObject[] rows = [GameObjectPool.GetFromPool(sm_row, list)!, GameObjectPool.GetFromPool(sm_row, list)!];
            Array.ForEach(rows, static row => row.IsActive = true);
            m_app.Run(0.1f);
            return rows;
        }

        Vector2[] Places() => [.. copies.Select(static copy => copy.Box!.AnchoredPosition)];
    }

    [Fact]
    public void A_copy_that_was_destroyed_while_in_use_does_not_keep_its_pool_alive()
    {
        GameObjectPool.GetFromPool(sm_row)!.Destroy();

        GameObjectPool.UnloadEmptyPools();

        Assert.Null(GameObjectPool.GetPool(sm_row));
    }

    [Fact]
    public void A_short_lived_copy_returns_to_its_pool_by_itself_and_reports_it_once()
    {
        var copy = GameObjectPool.GetFromPool(sm_row)!;
        var returns = 0;
        copy.Add<AutoReturnToPool>().OnReturning += _ => returns++;
        copy.IsActive = true;

        m_app.Run(4.5f);
        Assert.Equal(1, GameObjectPool.GetPool(sm_row)!.CountActive);
        m_app.Run(1);

        Assert.Equal((0, 1), (GameObjectPool.GetPool(sm_row)!.CountActive, returns));
    }

    [Fact]
    public void A_prefill_makes_the_urgent_copies_first_and_the_rest_at_low_priority()
    {
        PrefillHelper.DelayAsyncCacheAndPrefill(true);
        PrefillHelper.CacheAndPrefillAsync([sm_row, sm_other], 2, 5);
        m_app.Run(0.2f);
        Assert.Equal((false, 5), (Cacher.IsAssetCached(sm_row), PrefillHelper.GetPrefillCount(sm_row)));

        PrefillHelper.CacheAndPrefill(sm_other, 1);
        PrefillHelper.DelayAsyncCacheAndPrefill(false);
        Assert.True(m_app.RunUntil(() => !PrefillHelper.AsyncCaching));
        Assert.Equal((2, 5), (GameObjectPool.GetPool(sm_row)!.CountAll, GameObjectPool.GetPool(sm_other)!.CountAll));

        PrefillHelper.CurrentPriority = PrefillHelper.Priority.Low;
        Assert.True(m_app.RunUntil(() => !PrefillHelper.AsyncCaching));
        Assert.Equal((5, false), (GameObjectPool.GetPool(sm_row)!.CountInactive, PrefillHelper.Caching));
    }

    [Theory]
    [InlineData("ARGB_8888", new byte[] { 0, 0, 0, 0, 1, 2, 3, 255 })] // the first row is the top one
    [InlineData("BGRA32", new byte[] { 3, 2, 1, 255, 0, 0, 0, 0 })]
    public void Raw_pixels_are_read_as_far_as_there_are_any(string format, byte[] pixels) =>
        Assert.Equal(pixels, new ImageData(1, 2, format, [1, 2, 3, 4, 5, 6]).ToPixels());

    [Fact]
    public void A_sprite_atlas_requested_before_the_content_is_known_is_answered_once_it_is()
    {
        AssetFactory.Instance.Owner.Destroy();
        AppStatics.Reset();
        var answers = new List<Texture?>();
        SpriteAtlasLoader.Instance.AtlasRequested("nowhere", answers.Add);
        Assert.Empty(answers);

        AssetFactory.Instance.Initialize(TestContent.Library.Index, null);
        SpriteAtlasLoader.Requested!("nowhere", answers.Add);

        Assert.Equal([null, null], answers);
    }
}
