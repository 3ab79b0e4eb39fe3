namespace MORV.Client;

/// <summary>
/// On a singleton: the game manager makes it before the player's data arrives, so it misses no event that it subscribes to in
/// <c>OnCreateInstance</c>. On a method of such a class, one without parameters: it is called right after that. So an area's file
/// of a partial class subscribes by itself.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method, Inherited = false)]
public sealed class StartsWithGameAttribute(StartOrder order = StartOrder.Areas) : Attribute
{
    public StartOrder Order => order;
}

/// <summary>The order in which the managers are made. Those of one place follow each other by name.</summary>
public enum StartOrder
{
    ServerTime,
    ServiceGate,
    Polling,
    PlayerData,
    Audio,
    Console,
    Trails,
    UI,

    // These need the game service.
    Segmentation,
    Accounting,
    Goals,
    DailyRewards,
    PushNotifications,
    Chat,
    PublicPlayerInfo,
    Guilds,
    Achievements,
    Areas,

    RenderState,
    Pvp,
}
