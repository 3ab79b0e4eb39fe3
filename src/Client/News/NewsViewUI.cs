using Platform.DailyNews;

namespace MORV.Client;

/// <summary>Shows an article or its preview. All parts of the layout are optional.</summary>
public abstract class NewsViewUI : Component
{
    [FromLayout] private readonly Image? m_articleImage;
    [FromLayout] private readonly HyperlinkRichText? m_articleText;
    [FromLayout] private readonly Label? m_articleTitle, m_publishDate, m_moreInfoCaption;
    [FromLayout] private readonly Button? m_moreInfoButton;
    [FromLayout] private readonly SceneObject? m_loadingIndicator;

    /// <summary>Whether a picture has been requested and hasn't arrived yet.</summary>
    public bool IsImageLoading { get; private set; }

    public abstract void OpenArticle(NewsArticle? article);

    public abstract void OnClickMoreInfo();

    protected override void OnActivated()
    {
        m_loadingIndicator?.IsActive = true;
        m_moreInfoButton?.Clicked += OnClickMoreInfo;
    }

    protected override void OnDeactivated() => m_moreInfoButton?.Clicked -= OnClickMoreInfo;

    /// <param name="buttonCaption">If null or empty, there is no button.</param>
    protected void ConfigureView(NewsContent content, DateTime publishTime, string? buttonCaption)
    {
        m_publishDate.SetWords(() => Dates.Write(publishTime, "d"));
        m_articleTitle.SetVerbatim(content.Title ?? "");
        m_articleText?.Text = content.Body ?? "";
        m_moreInfoCaption.SetVerbatim(buttonCaption ?? "");
        m_moreInfoButton?.Owner.IsActive = !string.IsNullOrEmpty(buttonCaption);
        if (m_articleImage is null)
            return;
        IsImageLoading = true;
        content.DownloadImage(DownloadImageCallback);
    }

    private void DownloadImageCallback(Texture? texture)
    {
        if (IsLive && m_articleImage is not null)
        {
            m_articleImage.Owner.IsActive = texture is not null;
            m_articleImage.Sprite = texture is null ? null : new(texture, default);
        }
        m_loadingIndicator?.IsActive = false;
        IsImageLoading = false;
    }
}
