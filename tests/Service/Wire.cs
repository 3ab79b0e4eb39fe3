namespace MORV.Tests;

/// <summary>
/// The base class of service tests, with one player on the real service. After every call, player and service must have the same data, and
/// a refused call must not have changed anything.
/// </summary>
public abstract class Wire : IDisposable
{
    private static readonly Routes sm_routes = new(developer: true);

    /// <param name="rig">Null for the usual one. The rig is disposed of with the test.</param>
    protected Wire(ServiceRig? rig = null)
    {
        Rig = rig ?? new();
        Player = Rig.NewPlayer();
    }

    protected ServiceRig Rig { get; }
    protected WirePlayer Player { get; }
    protected GameSession Session => Player.Session;

    /// <summary>How many letters there are with something that the player had won and left behind.</summary>
    protected int UnclaimedRewardLetters => Player.Rest(MAILBOX_SERVICE, "getMessagesV2")["result"]!
        .Count(letter => (string?)letter["subject"] == "$MAIL_STILL_THERE");

    public void Dispose() => Rig.Dispose();

    protected void Give(string sku, int amount = 1) => Rig.Arrange(Player, call => call.Changes.Give(sku, amount));

    /// <inheritdoc cref="Ask{T}"/>
    protected InventoryModifyingResponseMessage Ask(object? request, Enum? expected = null, string? call = null) =>
        Ask<InventoryModifyingResponseMessage>(request, expected, call);

    /// <summary>
    /// Sends the request to the call with the same name as its class, in any API. If there is none, sends it to the call that accepts this
    /// class.
    /// </summary>
    /// <param name="expected">The code of the expected refusal. Null, or a code with the value 0, means success.</param>
    /// <param name="call">Only needed if several calls accept this class, or if the call has no request.</param>
    protected T Ask<T>(object? request, Enum? expected = null, string? call = null)
    {
        var route = FindRoute(request, call);
        var answer = Player.Ask<T>(route.Api, route.Call, request);
        Assert.Equal(Convert.ToInt32(expected) == 0 ? null : expected, (answer as IRefusable)?.RefusedWith);

        // The player's copy ignores refused responses. If both sides are still equal, the service hasn't saved anything either.
        Player.AssertInStep();
        return answer;
    }

    private static (string Api, string Call) FindRoute(object? request, string? call)
    {
        var calls = sm_routes.Calls.Where(route => route.Key.Api != PollsAttribute.FUNCTIONS).ToList();
        var named = calls.FindAll(route => route.Key.Call == (call ?? request?.GetType().Name.Replace("RequestMessage", "")));
        var found = named.Count > 0 || call is not null ? named : calls.FindAll(route => route.Value.RequestType == request?.GetType());
        return Assert.Single(found.ConvertAll(route => route.Key));
    }
}
