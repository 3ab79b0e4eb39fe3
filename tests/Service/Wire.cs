namespace MORV.Tests;

/// <summary>
/// The base of any area's wire tests: one player at the real service. After every call both sides must hold the same, and a
/// refusal must have changed nothing.
/// </summary>
public abstract class Wire : IDisposable
{
    private static readonly Routes sm_routes = new(developer: true);

    /// <param name="rig">Null: the usual one. It is disposed with the test.</param>
    protected Wire(ServiceRig? rig = null)
    {
        Rig = rig ?? new();
        Player = Rig.NewPlayer();
    }

    protected ServiceRig Rig { get; }
    protected WirePlayer Player { get; }
    protected GameSession Session => Player.Session;

    /// <summary>How many letters there are with something that the player had won and left behind.</summary>
    protected int LettersWithLeftRewards => Player.Rest(MAILBOX_SERVICE, "getMessagesV2")["result"]!
        .Count(letter => (string?)letter["subject"] == "$MAIL_STILL_THERE");

    public void Dispose() => Rig.Dispose();

    protected void Give(string sku, int amount = 1) => Rig.Arrange(Player, call => call.Changes.Give(sku, amount));

    /// <inheritdoc cref="Ask{T}"/>
    protected InventoryModifyingResponseMessage Ask(object? request, Enum? expected = null, string? call = null) =>
        Ask<InventoryModifyingResponseMessage>(request, expected, call);

    /// <summary>Sends the request, in whichever api, to the call that is named like its class, or else to the one that takes it.</summary>
    /// <param name="expected">The code of the refusal; null, or a code of 0: success.</param>
    /// <param name="call">Needed only where several calls take that class, or none is taken.</param>
    protected T Ask<T>(object? request, Enum? expected = null, string? call = null)
    {
        var route = FindRoute(request, call);
        var answer = Player.Ask<T>(route.Api, route.Call, request);
        Assert.Equal(Convert.ToInt32(expected) == 0 ? null : expected, (answer as IRefusable)?.RefusedWith);

        // The player's copy takes nothing from a refusal: if it is still in step, the service kept nothing either.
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
