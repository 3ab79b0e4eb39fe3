using Platform.Utility;
using static MORV.Client.DevicePolicy;

namespace MORV.Tests;

public sealed class DeviceBridgeTests : IDisposable
{
    private readonly GameRig m_game = new(logIn: false);

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_device_id_is_the_same_for_every_strategy_and_after_a_restart()
    {
        var id = OS.GetDeviceId("PerInstall");
        m_game.Restart(logIn: false);

        Assert.Equal([id, id, id], new[] { OS.GetDeviceId("PerInstall"), OS.GetDeviceId(""), OS.GetDeviceId("hardened") });
        Assert.Equal((46, true), (id.Length, id.EndsWith("-InstallID", StringComparison.Ordinal)));
    }

    /// <summary>Links come with news and mail and from other players, so not all of them can be trusted.</summary>
    [Theory]
    [InlineData("https://example.org/a?b=c", true)]
    [InlineData("HTTP://example.org", true)]
    [InlineData("mailto:somebody@example.org", false)]
    [InlineData("file:///bin/sh", false)]
    [InlineData("/bin/sh", false)]
    [InlineData("other-game://run/1", false)]
    [InlineData("", false)]
    public void Only_pages_of_the_web_are_opened(string address, bool isOpened) => Assert.Equal(isOpened, Device.Open(address));

    [Theory]
    [InlineData(314_572_800, false, "293 MB")]
    [InlineData(1536, false, "1.5 KB")]
    [InlineData(500, false, "488.3 B")]
    [InlineData(-2_097_152, false, "-2 MB")]
    [InlineData(-2_097_152, true, "0")]
    [InlineData(0, false, "0")]
    [InlineData(long.MaxValue, false, "Max")]
    public void Sizes_are_formatted_briefly(long bytes, bool suppressesNegative, string text) =>
        Assert.Equal(text, MemoryDisplay.ToAbbreviatedString(bytes, 1024, suppressesNegative));

    [Theory]
    [InlineData(1024, "Mali-400 MP", DeviceMemoryPolicy.LowMemory, DeviceGPUPolicy.LowEnd)]
    [InlineData(1536, "Other", DeviceMemoryPolicy.MidMemory, DeviceGPUPolicy.HighEnd)]
    [InlineData(1537, "", DeviceMemoryPolicy.HighMemory, DeviceGPUPolicy.HighEnd)]
    public void A_device_is_rated_by_its_memory_and_its_graphics_card(
        long megabytes, string card, DeviceMemoryPolicy memory, DeviceGPUPolicy gpu)
    {
        var settings = new TestTemplates().Read<DevicePolicySettings>("{ m_lowEndGPUBlacklist: ['Other', 'mali-4'] }", "test/policy");

        DevicePolicy.Instance.Init(settings, megabytes, card);

        Assert.Equal((memory, gpu), (DevicePolicy.Instance.CurrentMemoryPolicy, DevicePolicy.Instance.CurrentGPUPolicy));
    }

    [Fact]
    public void Listeners_are_notified_when_memory_is_short()
    {
        var heard = new List<int>();
        OS.SetTrimMemoryCallback(heard.Add);
        OS.SetLowMemoryCallback(() => heard.Add(-1));

        var listener = AndroidMemoryEventListener.Instance;
        listener.HandleTrimMemory("15");
        listener.HandleTrimMemory("abc");
        listener.HandleLowMemory("");
        listener.HandleLowMemory("");

        Assert.Equal([15, -1, -1], heard);
    }

    [Fact]
    public void Play_goes_on_when_memory_is_short_in_every_phase()
    {
        m_game.Restart();
        for (var round = 0; round < 2; round++)
        {
            m_game.Enter(new HomePhase());
            AndroidMemoryEventListener.Instance.HandleLowMemory("");
            new SampleBattle(m_game, 12, SampleBattle.THREE_HEROES, 12, "lint").Enter().AwaitChoice();
            AndroidMemoryEventListener.Instance.HandleLowMemory("");
            AndroidMemoryEventListener.Instance.HandleTrimMemory("10");
        }
        m_game.Enter(new HomePhase());

        Assert.False(GameManager.Instance.ClearAssetsAtPhaseEnd);
    }

    [Fact]
    public void The_memory_display_starts_over_after_a_reset()
    {
        var size = 100L << 20;
        var shown = new MemoryDisplay.MemVal("RM", () => size, 200 << 20, 250 << 20);
        shown.Update(true);
        shown.Reset();
        size = 200L << 20;
        shown.Update(true);

        Assert.Equal((size, size, "200.0"), (shown.Low, shown.Average, shown.LowLabel));
        Assert.NotEqual(shown.GetColor(size), shown.GetColor(size - 1));
        Assert.Equal(".5", MemoryDisplay.MemVal.MemToString(524_288));
    }
}
