namespace Engine.Tests;

public sealed class ListeningTests : IDisposable
{
    private readonly App m_app = App.Headless();
    private readonly Bell m_bell = new();

    public void Dispose() => m_app.Dispose();

    [Fact]
    public void A_subscription_counts_once_and_ends_with_the_deactivation()
    {
        var listener = new SceneObject("listener").Add<Listener>();
        listener.Hear(m_bell);
        listener.Hear(m_bell);
        m_bell.Ring();
        Assert.Equal(1, listener.Heard);

        listener.Owner.IsActive = false;
        listener.Owner.IsActive = true;
        m_bell.Ring();
        Assert.Equal(1, listener.Heard);
    }

    [Fact]
    public void A_listener_that_was_never_active_unsubscribes_when_it_is_destroyed()
    {
        var listener = new SceneObject("listener") { IsActive = false }.Add<Listener>();
        listener.Hear(m_bell);

        listener.Owner.Destroy();
        m_bell.Ring();

        Assert.Equal(0, listener.Heard);
    }

    private sealed class Bell
    {
        public delegate void Ringing(int strokes);

        public event Ringing? Rang;

        public void Ring() => Rang?.Invoke(1);
    }

    private sealed class Listener : Component
    {
        public int Heard { get; private set; }

        public void Hear(Bell bell) => Listen(bell, nameof(bell.Rang), Count);

        private void Count(int strokes) => Heard += strokes;
    }
}
