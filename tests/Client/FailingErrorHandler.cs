namespace MORV.Tests;

/// <summary>Fails the test when a call reports an error.</summary>
public sealed class FailingErrorHandler() : NetworkErrorHandler(null)
{
    protected override bool IsServerConfigurationError(PlayerDataResponseStatus code) => true;

    protected override void OnServerConfigurationError(PlayerDataResponseStatus code) => Assert.Fail($"The service refused with {code}.");

    protected override void DefaultCancelBehavior(bool cancelOnlyError)
    {
    }
}
