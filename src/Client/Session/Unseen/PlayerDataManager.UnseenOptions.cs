namespace MORV.Client;

// New options for customising the player's profile and token.
public sealed partial class PlayerDataManager
{
    private readonly UnseenTracker<string> m_queuedAvatarKeysToMarkSeen = new(() => Alerts.UnseenAvatarKeys, OnOptionSeen);
    private readonly UnseenTracker<int> m_queuedAvatarFramesToMarkSeen = new(() => Alerts.UnseenAvatarFrameTIDs, OnOptionSeen);
    private readonly UnseenTracker<int> m_queuedBoardDiceToMarkSeen = new(() => Alerts.UnseenBoardDieTIDs, OnOptionSeen);
    private readonly UnseenTracker<int> m_queuedPlayerTitlesToMarkSeen = new(() => Alerts.UnseenPlayerTitleTIDs, OnOptionSeen);
    private readonly UnseenTracker<int> m_queuedTokenBasesToMarkSeen = new(() => Alerts.UnseenTokenBaseTIDs, OnOptionSeen);
    private readonly UnseenTracker<int> m_queuedTokenEffectsToMarkSeen = new(() => Alerts.UnseenTokenEffectTIDs, OnOptionSeen);
    private readonly UnseenTracker<int> m_queuedTokenModelsToMarkSeen = new(() => Alerts.UnseenTokenModelTIDs, OnOptionSeen);

    public static event Action? OnUnseenCustomizationOptionsChanged;

    public bool IsAvatarUnseen(string avatarKey) => m_queuedAvatarKeysToMarkSeen.IsUnseen(avatarKey);
    public bool IsAnyAvatarUnseen() => m_queuedAvatarKeysToMarkSeen.IsAnyUnseen;
    [PublicAPI]
    public void GetUnseenAvatarKeys(List<string>? into) => m_queuedAvatarKeysToMarkSeen.GetUnseen(into);
    public void MarkAvatarSeen(string avatarKey) => m_queuedAvatarKeysToMarkSeen.MarkSeen(avatarKey);

    public bool IsAvatarFrameUnseen(int tid) => m_queuedAvatarFramesToMarkSeen.IsUnseen(tid);
    public bool IsAnyAvatarFrameUnseen() => m_queuedAvatarFramesToMarkSeen.IsAnyUnseen;
    public void MarkAvatarFrameSeen(int tid) => m_queuedAvatarFramesToMarkSeen.MarkSeen(tid);

    public bool IsBoardDieUnseen(int tid) => m_queuedBoardDiceToMarkSeen.IsUnseen(tid);
    public bool IsAnyBoardDieUnseen() => m_queuedBoardDiceToMarkSeen.IsAnyUnseen;
    public void MarkBoardDieSeen(int tid) => m_queuedBoardDiceToMarkSeen.MarkSeen(tid);

    public bool IsPlayerTitleUnseen(int tid) => m_queuedPlayerTitlesToMarkSeen.IsUnseen(tid);
    public bool IsAnyPlayerTitleUnseen() => m_queuedPlayerTitlesToMarkSeen.IsAnyUnseen;
    public void MarkPlayerTitleSeen(int tid) => m_queuedPlayerTitlesToMarkSeen.MarkSeen(tid);

    public bool IsTokenBaseUnseen(int tid) => m_queuedTokenBasesToMarkSeen.IsUnseen(tid);
    public bool IsAnyTokenBaseUnseen() => m_queuedTokenBasesToMarkSeen.IsAnyUnseen;
    [PublicAPI]
    public void GetUnseenTokenBases(List<int>? into) => m_queuedTokenBasesToMarkSeen.GetUnseen(into);
    public void MarkTokenBaseSeen(int tid) => m_queuedTokenBasesToMarkSeen.MarkSeen(tid);

    public bool IsTokenEffectUnseen(int tid) => m_queuedTokenEffectsToMarkSeen.IsUnseen(tid);
    public bool IsAnyTokenEffectUnseen() => m_queuedTokenEffectsToMarkSeen.IsAnyUnseen;
    public void MarkTokenEffectSeen(int tid) => m_queuedTokenEffectsToMarkSeen.MarkSeen(tid);

    public bool IsTokenModelUnseen(int tid) => m_queuedTokenModelsToMarkSeen.IsUnseen(tid);
    public bool IsAnyTokenModelUnseen() => m_queuedTokenModelsToMarkSeen.IsAnyUnseen;
    [PublicAPI]
    public void GetUnseenTokenModels(List<int>? into) => m_queuedTokenModelsToMarkSeen.GetUnseen(into);
    public void MarkTokenModelSeen(int tid) => m_queuedTokenModelsToMarkSeen.MarkSeen(tid);

    public bool IsPlayerCustomizationOptionUnseen(PlayerCustomizationOptionTemplate? option) => option?.m_type switch
    {
        PlayerCustomizationOptionTypeAvatar => IsAvatarUnseen(option.GetAvatarKey()),
        PlayerCustomizationOptionTypeAvatarFrame => IsAvatarFrameUnseen(option.TID),
        PlayerCustomizationOptionTypeBoardDie => IsBoardDieUnseen(option.TID),
        PlayerCustomizationOptionTypePlayerTitle => IsPlayerTitleUnseen(option.TID),
        PlayerCustomizationOptionTypeBoardTokenBase => IsTokenBaseUnseen(option.TID),
        PlayerCustomizationOptionTypeBoardTokenEffect => IsTokenEffectUnseen(option.TID),
        PlayerCustomizationOptionTypeBoardTokenModel => IsTokenModelUnseen(option.TID),
        _ => false,
    };

    public bool IsAnyCustomizationOptionUnseen() =>
        IsAnyAvatarUnseen() || IsAnyAvatarFrameUnseen() || IsAnyBoardDieUnseen() || IsAnyPlayerTitleUnseen()
        || IsAnyTokenBaseUnseen() || IsAnyTokenEffectUnseen() || IsAnyTokenModelUnseen();

    private static void OnOptionSeen() => OnUnseenCustomizationOptionsChanged?.Invoke();
}
