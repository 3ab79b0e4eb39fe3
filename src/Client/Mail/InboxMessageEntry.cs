namespace MORV.Client;

/// <summary>A message in the list: its subject, when it expires, and its gifts.</summary>
public sealed class InboxMessageEntry : Component
{
    [FromLayout] private readonly Label m_titleText = null!;
    [FromLayout] private readonly CountdownTimer m_expireTimeText = null!;
    [FromLayout] private readonly InboxGiftsDisplay m_giftsDisplay = null!;
    [FromLayout] private readonly AlertItem m_alertItem = null!;
    [FromLayout] private readonly SceneObject m_chosen = null!;
    [FromLayout] private readonly SceneObject m_envelope = null!;
    [FromLayout] private readonly Image m_seal = null!;

    public OnlineMessage? Message { get; private set; }

    [PublicAPI] public Box? ObjectTransform => Owner.Box;

    /// <summary>Whether this message is the opened one. Setting this also updates how read messages look.</summary>
    public bool IsChosen
    {
        set
        {
            m_chosen.IsActive = value;
            var hasBeenRead = MORVMailboxManager.Instance?.HasMessageBeenRead(Message) == true;
            m_envelope.Box!.Alpha = hasBeenRead ? 0.55f : 1;
            m_titleText.Color = Theme.Color(hasBeenRead && !value ? "creamSoft" : "cream");
        }
    }

    public void Initialize(OnlineMessage message)
    {
        Message = message;
        m_seal.Style = $"icon {message.Icon ?? "lamp"}";
        InboxMessageDetailsUI.SetText(message.Sender, message.Subject, m_titleText, message.About);
        InboxMessageDetailsUI.SetExpireTime(message, m_expireTimeText);
        m_giftsDisplay.Initialize(message as CustomerSupportMessage);
        m_alertItem.SetOptionalData(message.Key);
    }

    [FromLayout]
    public void OnOpenClicked() => InboxMessageDetailsUI.OpenUI(Message);

    protected override void OnDeactivated()
    {
        Message = null;
        m_giftsDisplay.ClearGiftEntries();
        m_alertItem.SetOptionalData(null);
    }
}
