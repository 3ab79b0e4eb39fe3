namespace MORV.Client;

/// <summary>One figure for the token: a hero of the player's, or one made for the purpose.</summary>
public sealed partial class TokenModelBaseEntry : SelectableLookEntry
{
    private readonly Image m_squareIcon = null!, m_nonSquareIcon = null!, m_squareIconGreyscale = null!, m_nonSquareIconGreyscale = null!;
    private readonly SceneObject m_vipBadge = null!, m_alertAnchor = null!;
    private readonly Label m_vipLevelLabel = null!;

    private TokenModelTabContents? m_parent;

    /// <summary>Null: it waits in its pool.</summary>
    public ITokenModelBaseInitData? ModelBaseInfo { get; private set; }

    public void Initialize(ITokenModelBaseInitData modelBaseInfo, TokenModelTabContents? parent)
    {
        (m_parent, ModelBaseInfo) = (parent, modelBaseInfo);
        m_vipBadge.IsActive = Selected = false;
        m_alertAnchor.IsActive = modelBaseInfo.IsUnseen();
        m_vipLevelLabel.SetMadlibArgs("AMT", modelBaseInfo.GetVIPLevel());
        RefreshIcon(modelBaseInfo);
    }

    public void OnIconButtonClicked()
    {
        if (m_parent is null)
            return;
        m_alertAnchor.IsActive = false;
        m_parent.SetEntrySelected(this);
    }

    public void Clear() => ModelBaseInfo = null;

    /// <summary>What is for patrons looks grey, also to a patron.</summary>
    private void RefreshIcon(ITokenModelBaseInitData info)
    {
        var (sprite, isForPatrons) = (info.GetSelectionSprite(), info.GetVIPLevel() > 0);
        MORVUserManager.SetAvatarSprite(m_squareIcon, m_nonSquareIcon, sprite);
        m_vipBadge.IsActive = isForPatrons;
        MORVUserManager.SetAvatarSprite(m_squareIconGreyscale, m_nonSquareIconGreyscale, sprite, isForPatrons);
    }
}
