namespace MORV.Client;

/// <summary>One figure for the token: one of the player's heroes, or a figure made for this purpose.</summary>
public sealed partial class TokenModelBaseEntry : SelectableLookEntry
{
    [FromLayout] private readonly Image m_squareIcon = null!, m_nonSquareIcon = null!;
    [FromLayout] private readonly Image m_squareIconGreyscale = null!, m_nonSquareIconGreyscale = null!;
    [FromLayout] private readonly SceneObject m_vipBadge = null!, m_alertAnchor = null!;
    [FromLayout] private readonly Label m_vipLevelLabel = null!;

    private TokenModelTabContents? m_parent;

    /// <summary>Null while the entry is in its pool.</summary>
    public ITokenModelBaseInitData? ModelBaseInfo { get; private set; }

    public void Initialize(ITokenModelBaseInitData modelBaseInfo, TokenModelTabContents? parent)
    {
        m_parent = parent;
        ModelBaseInfo = modelBaseInfo;
        m_vipBadge.IsActive = Selected = false;
        m_alertAnchor.IsActive = modelBaseInfo.IsUnseen();
        RefreshVIPText();
        RefreshIcon(modelBaseInfo);
    }

    [FromLayout]
    public void OnIconButtonClicked()
    {
        if (m_parent is null)
            return;
        m_alertAnchor.IsActive = false;
        m_parent.SetEntrySelected(this);
    }

    public void Clear() => ModelBaseInfo = null;

    public void RefreshVIPText() => m_vipLevelLabel.SetMadlibArgs("AMT", ModelBaseInfo?.GetVIPLevel() ?? 0);

    /// <summary>Figures for patrons are shown in grey, even if the player is a patron.</summary>
    public void RefreshIcon(ITokenModelBaseInitData info)
    {
        var sprite = info.GetSelectionSprite();
        var isForPatrons = info.GetVIPLevel() > 0;
        MORVUserManager.SetAvatarSprite(m_squareIcon, m_nonSquareIcon, sprite);
        m_vipBadge.IsActive = isForPatrons;
        MORVUserManager.SetAvatarSprite(m_squareIconGreyscale, m_nonSquareIconGreyscale, sprite, isForPatrons);
    }
}
