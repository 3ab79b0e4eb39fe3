using Platform.Marketing;

namespace MORV.Client;

// Commands that show offers at once, or trigger the events that may bring one.
public sealed partial class CSRCommands
{
    private const string SHOP = "Shop", OFFER = "Offer";

    [CSRCommand(m_category = SHOP, m_docsURL = DOC_URL,
        m_description = "Immediately check for limited-time offers, ignoring cooldown and restrictions")]
    private void ShopCheckForOffersNow()
    {
        if (!OfferManager.Instance.CSRUpdateAndDisplayCurrentOffers(force: true) && !OfferManager.Instance.IsDisplayingOffer)
            CSR.SubSys.Status("No offers available to display");
    }

    [CSRCommand(m_category = SHOP, m_docsURL = DOC_URL, m_description = "Reset the cooldown for checking for a limited-time offer")]
    private void ShopResetOfferCheckCooldown() => Shop.CSRResetOfferCheckCooldown();

    [CSRCommand(m_category = OFFER, m_docsURL = DOC_URL, m_description = "posts the given marketing event")]
    private void PostMarketingEvent([CSRParameterText] string eventName) => MarketingManager.Instance?.PostEvent(eventName);

    [CSRCommand(m_category = OFFER, m_docsURL = DOC_URL, m_description = "posts marketing event to trigger DM event for board completion")]
    private void PostDMEventBoardComplete([CSRParameterTID(typeof(BoardTemplate))] int boardTID) =>
        PostMarketingEvent($"{MORVMarketingManager.DMHI_BOARD_COMPLETE_PREFIX}{boardTID}");
}
