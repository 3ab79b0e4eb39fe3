namespace MORV.Client;

/// <summary>
/// On a singleton: the game manager creates it before the player's data arrives, so that it doesn't miss any event to which it subscribes
/// in <c>OnCreateInstance</c>. On a method without parameters in such a class: it's called right after that, so that each file of a partial
/// class can subscribe to the events it needs.
/// </summary>
[MeansImplicitUse]
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method, Inherited = false)]
public sealed class StartsWithGameAttribute(StartOrder order = StartOrder.Areas) : Attribute
{
    public StartOrder Order => order;
}

/// <summary>The order in which managers are created. Those with the same value are sorted by name.</summary>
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

    // These need the game service, up to Areas.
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
