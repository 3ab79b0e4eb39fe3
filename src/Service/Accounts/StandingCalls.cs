namespace MORV.Service;

/// <summary>For the developer, who wants to see what a refused login looks like.</summary>
[Rest(AUTH_SERVICE, Developer = true)]
internal sealed class StandingCalls(RestCall call)
{
    /// <summary>It counts from the next login on.</summary>
    public void SetStanding() => call.Endpoint.Accounts.Update(call.Account with
    {
        Standing = Enum.TryParse(call.Required("standing"), out AccountStanding standing) && Enum.IsDefined(standing)
            ? standing
            : throw new RestRefusal(RestStatus.ERROR, "no such standing"),
    });
}
