namespace MORV.Client;

/// <summary>For the developer: a box in place of each video.</summary>
public sealed class VideoStandIn : IRewardedVideos
{
    public event Action<bool>? OnAdComplete;

    public string SessionID { get; private set; } = "";

    /// <summary>Only this makes the game find it: it has no instance of its own.</summary>
    public static void Install() => CoreManagers.Register<IRewardedVideos>(new VideoStandIn());

    public void Display()
    {
        SessionID = $"{Guid.NewGuid()}";
        MessageBox.Custom("REWARDS_VIDEO_BODY",
            new ButtonConfig("REWARDS_VIDEO_WATCHED", () => OnAdComplete?.Invoke(true)),
            new ButtonConfig("REWARDS_VIDEO_LEFT", () => OnAdComplete?.Invoke(false)));
    }
}
