namespace MORV.Client;

/// <summary>The alerts for new avatars, identified by the avatar's key.</summary>
public sealed class UnseenAvatarAlertHandler : MappedAlertHandlerT<string>
{
    private readonly List<string> m_allAvatars = [];

    public override string AlertName => "UnseenAvatarAlert";

    public override void Initialize()
    {
        foreach (var option in Session.PlayerCustomizationSettings.Options)
        {
            if (Session.Loader.LoadAsset<PlayerCustomizationOptionTemplate>(option) is { m_type: PlayerCustomizationOptionTypeAvatar } avatar)
                m_allAvatars.Add(avatar.GetAvatarKey());
        }
        PlayerDataManager.OnUnseenCustomizationOptionsChanged += UpdateState;
        UpdateState();
    }

    private void UpdateState() => m_allAvatars.ForEach(key => SetAlertActive(key, PlayerDataManager.Instance.IsAvatarUnseen(key)));
}
