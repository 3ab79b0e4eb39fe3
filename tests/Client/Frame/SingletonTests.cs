namespace MORV.Tests;

public sealed class SingletonTests : IDisposable
{
    private readonly App m_app = App.Headless();

    public SingletonTests() => AppStatics.Reset();

    public void Dispose() => m_app.Dispose();

    [Fact]
    public void A_singleton_that_requests_itself_in_its_constructor_fails_with_an_ordinary_error()
    {
        Assert.Contains("while Initializing", Assert.Throws<InvalidOperationException>(() => Vain.Instance).Message);
        Assert.Contains("while Initializing", Assert.ThrowsAny<Exception>(() => VainInScene.Instance).GetBaseException().Message);
    }

    [Fact]
    public void A_singleton_that_failed_during_creation_is_never_handed_out()
    {
        Assert.Throws<IOException>(() => Broken.Instance);

        Assert.True(Broken.HasError);
        Assert.Null(Broken.Instance);
        Assert.Empty(Scene.All<Broken>());
    }

    [Fact]
    public void All_threads_get_the_instance_that_the_subclass_created()
    {
        var got = Enumerable.Range(0, 8).AsParallel().Select(_ => Shop.Instance).Distinct().ToList();

        Assert.Equal("by hand", Assert.IsType<CornerShop>(Assert.Single(got)).Origin);
    }

    [Fact]
    public void A_released_singleton_is_created_again_but_not_after_the_game_quits()
    {
        var first = Shop.Instance;
        Shop.DestroyInstance(first);
        Assert.NotSame(first, Shop.Instance);

        m_app.Quit();
        Shop.DestroyInstance(first);
        Assert.NotNull(Shop.Instance);
        Shop.DestroyInstance(Shop.Instance);
        Assert.Null(Shop.Instance);
    }

    [Fact]
    public void The_first_placed_singleton_is_the_instance_and_a_second_one_is_an_error()
    {
        var placed = new SceneObject("First").Add<Placed>();
        new SceneObject("Second").Add<Placed>();

        Assert.Same(placed, Placed.Instance);
        Assert.True(placed.IsSceneObject);
        Assert.Contains("is not the same as this instance", Assert.Single(m_app.Errors).ToString());
        m_app.Errors.Clear();
    }

    [Fact]
    public void A_recurring_timer_restarts_after_its_callback_whatever_the_callback_does()
    {
        var seen = new List<float>();
        _ = TimeManager.Instance;
        _ = new TimerAbsolute(recurring: true, timer =>
        {
            seen.Add(timer.ElapsedTime);
            timer.Disable();
        }, 1);

        m_app.Run(2.5f);

        Assert.Equal([1, 1], seen.Select(MathF.Floor));
    }

    private sealed class Vain : Singleton<Vain>
    {
        public Vain() => _ = Instance;
    }

    private sealed class VainInScene : MonoSingleton<VainInScene>
    {
        public VainInScene() => _ = Instance;
    }

    private sealed class Broken : MonoSingleton<Broken>
    {
        protected override void OnCreateInstance() => throw new IOException();
    }

    private sealed class Placed : MonoSingleton<Placed>;

    private abstract class Shop : Singleton<Shop>;

    private sealed class CornerShop(string origin) : Shop
    {
        public string Origin => origin;

        internal static CornerShop CreateSingleton()
        {
            Thread.Sleep(20);
            return new("by hand");
        }
    }
}
