using Platform.Networking;

namespace MORV.Tests;

public sealed class InternalRouteTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_a_developers_service_answers_on_the_internal_route(bool developer)
    {
        using var service = new ServiceRig(developer: developer);
        using var game = new GameRig(service: service);

        var request = ServiceClient.RequestInternal($"{SEGMENTATION_API}/{ServiceAuthority.UPDATE_CALL}", null)!;
        game.RunUntil(() => request.IsDone, atMost: 60);

        Assert.Equal(developer, request.Response?.Get<SegmentResponse>() is not null);
    }
}
