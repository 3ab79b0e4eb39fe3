using MORV.Client;

namespace Platform.Login;

/// <summary>Searches for a player by name. Subclasses decide what happens with the result.</summary>
public abstract class PlayerHandleSearchDialog : Component
{
    [FromLayout] private readonly Button? m_playerHandleSearchButton;
    [FromLayout] private readonly TextField? m_playerHandleSearchEntry;
    [FromLayout] private readonly LocalizationText m_nonexistentUser = null!;

    public LocalizationText MessageNonexistentUser => m_nonexistentUser;

    public string? PlayerHandleSearch
    {
        get => m_playerHandleSearchEntry?.Text;
        protected set => m_playerHandleSearchEntry?.Text = value ?? "";
    }

    public virtual void Refresh()
    {
        if (IsLive)
            RefreshSearchButton();
    }

    public void RefreshSearchButton() => m_playerHandleSearchButton?.IsInteractable = !string.IsNullOrEmpty(PlayerHandleSearch);

    [FromLayout]
    public void OnSearchEntryChanged() => RefreshSearchButton();

    [FromLayout]
    public void OnClickSearch()
    {
        if (PlayerHandleSearch is not { Length: > 0 } typed)
            return;
        var name = typed.Trim();
        Social.Client?.LoadUsersByHandleName(
            [name, InhabitantTranslator.FindOriginalName(name)], users => ProcessSearchResults(users?.FirstOrDefault()));
    }

    protected override void OnActivated() => Refresh();

    /// <param name="user">Null if nobody has that name.</param>
    protected abstract void ProcessSearchResults(ISocialProfile? user);
}
