namespace MORV.Service;

/// <summary>For developers who want to see what a refused login looks like.</summary>
[Rest(AUTH_SERVICE, Developer = true)]
internal sealed class StandingCalls(RestCall call)
{
    /// <summary>Takes effect with the next login.</summary>
    public void SetStanding() => call.Transaction.Accounts.Update(call.Account with
    {
        Standing = Enum.TryParse(call.Required("standing"), out AccountStanding standing) && Enum.IsDefined(standing)
            ? standing
            : throw new RestRefusal(RestStatus.ERROR, "no such standing"),
    });
}
