using Platform.Login;
using DMClient = Platform.DynamicMonetization.Client;

namespace MORV.Tests;

public sealed class DynamicOfferTests : IDisposable
{
    private static readonly string sm_completed = $"BoardComplete_{TestContent.Id("boards/the-wandering-hills")}";

    private readonly GameRig m_game = new();

    public DynamicOfferTests() => DMClient.Instance.Initialize();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_completed_board_brings_its_offer_once()
    {
        Assert.Equal((true, "for-the-road"), Post(sm_completed));
        Assert.Equal((true, null), Post(sm_completed));
        Assert.Equal((true, null), Post("Nothing"));

        // Now the catalogue contains the offer.
        OfferManager.Instance.OnOfferAdded();
        Platform.Store.Catalog.Instance.UpdateFromServer(LoginIDs.CID);
        m_game.RunUntil(() => Platform.Store.Catalog.Instance.GetAllItems().Any(item => item.PublicRelId == "for-the-road"));
        OfferManager.Instance.UpdateCurrentOffers(force: true);
        Assert.NotNull(OfferManager.Instance.GetOfferForSKU("morv2.marketing.for_the_road"));
    }

    [Theory]
    [InlineData("""{ "status": 0 }""", true)]
    [InlineData("""{ "status": 1113 }""", true)]
    [InlineData("""{ "status": 7, "statusMessage": "no" }""", false)]
    [InlineData("no json", false)]
    public void A_rejected_request_is_distinguished_from_the_lack_of_an_offer(string answer, bool success)
    {
        m_game.Web.Answer("getInterstitialOfferV2", answer);
        Assert.Equal((success, null), Post(sm_completed));
        m_game.App.Errors.Clear();
    }

    private (bool Success, string? Offer) Post(string trigger)
    {
        (bool, string?)? heard = null;
        DMClient.Instance.PostTriggerEvent(trigger, (success, offer) => heard = (success, offer?.PublicRelIds?.FirstOrDefault()));
        m_game.RunUntil(() => heard is not null, atMost: 60);
        return heard!.Value;
    }
}
