namespace MORV.Client;

// What other members have bought for all is opened as it comes, one after the other.
public sealed partial class GuildUI
{
    private const float GIFT_CHECK_SECONDS = 10;

    /// <summary>A gift is being collected, or lies open.</summary>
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

                // The service may take a moment, and may refuse it: then nothing opens, and the letter is back at the next look.
                var end = Clock.RealNow + GIFT_CHECK_SECONDS;
                while (m_waitingForGuildGiftUI && isCollected == true && (UIManager.Instance.IsOpen<RewardsUI>() || Clock.RealNow < end))
                    yield return Wait.Frame;
                m_waitingForGuildGiftUI = false;
            }
            yield return Wait.Seconds(GIFT_CHECK_SECONDS);
        }
    }
}
