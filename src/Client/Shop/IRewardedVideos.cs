namespace MORV.Client;

/// <summary>Videos that are rewarded for being watched. A player on a desktop has none; the developer has a box in their place.</summary>
public interface IRewardedVideos : ICoreManager
{
    /// <summary>With whether it was watched to its end.</summary>
    event Action<bool>? OnAdComplete;

    /// <summary>Names the viewing to the service, which rewards each once.</summary>
    string SessionID { get; }

    void Display();
}
