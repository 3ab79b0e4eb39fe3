namespace MORV.Client;

// Gifts that other members have bought for the whole guild. They are opened one after another as they arrive.
public sealed partial class GuildUI
{
    private const float GIFT_CHECK_SECONDS = 10;

    /// <summary>Whether a gift is being collected or shown.</summary>
    private bool m_waitingForGuildGiftUI;

    private void OnGuildGiftClosed() => m_waitingForGuildGiftUI = false;

    private IEnumerator CheckForGuildGiftCR()
    {
        while (true)
        {
            foreach (var gift in MailboxManager.Instance.Mail.OfType<GuildGiftMessage>().ToList())
            {
                bool? isCollected = null;
                m_waitingForGuildGiftUI = true;
                MailboxManager.Instance.CollectMessage(gift.Key, silent: false, success => isCollected = success);
                yield return Wait.Until(() => isCollected is not null);

                // The service may need a moment, or refuse the gift. In that case nothing opens, and the message is tried again at the next check.
                var end = Clock.RealNow + GIFT_CHECK_SECONDS;
                while (m_waitingForGuildGiftUI && isCollected == true && (UIManager.Instance.IsOpen<RewardsUI>() || Clock.RealNow < end))
                    yield return Wait.Frame;
                m_waitingForGuildGiftUI = false;
            }
            yield return Wait.Seconds(GIFT_CHECK_SECONDS);
        }
    }
}
