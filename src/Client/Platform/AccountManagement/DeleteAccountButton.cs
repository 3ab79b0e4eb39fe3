using MORV.Client;

namespace Platform.AccountManagement;

/// <summary>Deletes the account after the player has typed a confirmation. It uses the first button below it in the hierarchy.</summary>
public class DeleteAccountButton : Component
{
    private const string OVERLAY_ID = nameof(DeleteAccountButton);

    [FromLayout] private readonly LocalizationText m_messageAccountDeletedQuitTheGame = null!;
    [FromLayout] private readonly LocalizationText m_messageConfirmDeleteAccount = null!;
    [FromLayout] private readonly LocalizationText m_messageDeleteFailed = null!;
    [FromLayout] private readonly LocalizationText m_confirmKeyword = null!, m_confirmPrompt = null!;
    [FromLayout] private readonly string? m_keywordMadlib;
    [FromLayout] private readonly int m_secureConfirmationID;

    private Button? m_button;

    public LocalizationText MessageAccountDeletedQuitTheGame => m_messageAccountDeletedQuitTheGame;
    public LocalizationText MessageConfirmDeleteAccount => m_messageConfirmDeleteAccount;
    public LocalizationText MessageDeleteFailed => m_messageDeleteFailed;
    public LocalizationText ConfirmKeyword => m_confirmKeyword;
    public LocalizationText ConfirmPrompt => m_confirmPrompt;
    public string? KeywordMadlib => m_keywordMadlib;
    public int SecureConfirmationID => m_secureConfirmationID;

    public bool Interactable { get => m_button?.IsInteractable ?? false; set => m_button?.IsInteractable = value; }

    protected override void OnCreated() => m_button = Owner.GetBelow<Button>(inactiveToo: true);

    protected override void OnActivated() => Listen(m_button, nameof(Button.Clicked), OnClick);

    protected virtual void OnClick()
    {
        Interactable = false;
        AskConfirmDeleteAccount();
    }

    protected virtual void AskConfirmDeleteAccount()
    {
        var popup = TypeToConfirmUI.Open(
            SecureConfirmationID, MessageConfirmDeleteAccount, ConfirmKeyword, ConfirmPrompt, KeywordMadlib, OnConfirmDeleteAccount, OnCancel);
        if (popup is null)
            MessageBox.YesNo(MessageConfirmDeleteAccount, OnConfirmDeleteAccount, OnCancel);
    }

    protected virtual void OnConfirmDeleteAccount()
    {
        LoadingOverlay.Push(OVERLAY_ID);
        AccountManagementService.Instance.RequestDeleteAccount(OnAccountDeleted, OnDeleteFailed);
    }

    protected virtual void OnAccountDeleted()
    {
        LoadingOverlay.Pop(OVERLAY_ID);
        MessageBox.Quit(MessageAccountDeletedQuitTheGame);
    }

    protected virtual void OnDeleteFailed()
    {
        LoadingOverlay.Pop(OVERLAY_ID);
        MessageBox.OK(MessageDeleteFailed);
        OnCancel();
    }

    protected virtual void OnCancel() => Interactable = true;
}
