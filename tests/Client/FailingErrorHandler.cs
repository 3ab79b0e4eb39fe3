namespace MORV.Tests;

/// <summary>Any error of a call fails the test.</summary>
public sealed class FailingErrorHandler() : NetworkErrorHandler(null)
{
    protected override bool IsServerConfigurationError(PlayerDataResponseStatus code) => true;

    protected override void OnServerConfigurationError(PlayerDataResponseStatus code) => Assert.Fail($"The service refused with {code}.");

    protected override void DefaultCancelBehavior(bool cancelOnlyError)
    {
    }
}
