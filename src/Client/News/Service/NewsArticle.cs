using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Platform.DailyNews;

/// <summary>A news article, with a preview for the list and the full version.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class NewsArticle
{
    [JsonProperty("id")] private readonly string m_id = "";

    /// <summary>In milliseconds since the Unix epoch.</summary>
    [JsonProperty("publishTime")] private readonly long m_publishTimeMS;

    [JsonProperty("preview")] private readonly NewsPreview? m_preview;
    [JsonProperty("full")] private readonly NewsFull? m_full;

    /// <summary>The importance of an article. Major ones may open by themselves.</summary>
    public enum Rank { Major, Minor }

    public string ID => m_id;

    public DateTime PublishTime { get; private set; }

    public NewsPreview? Preview => m_preview;

    public NewsFull? Full => m_full;

    public Rank Ranking { get; set; }

    /// <summary>Reads an article, and starts downloading its pictures, so that they are ready when a screen needs them.</summary>
    /// <returns>Null if the article can't be read, or has no preview or no full version.</returns>
    public static NewsArticle? FromJson(JToken json, Rank ranking)
    {
        try
        {
            if (PlainJson.Read<NewsArticle>(json) is not { m_preview: { } preview, m_full: { } full, m_id: not null } article)
                return null;
            article.PublishTime = TimeHelpers.EPOCH_START.AddMilliseconds(article.m_publishTimeMS);
            article.Ranking = ranking;
            preview.DownloadImage(null);
            full.DownloadImage(null);
            return article;
        }
        catch (Exception fault) when (fault is JsonException or ArgumentOutOfRangeException)
        {
            return null;
        }
    }
}

/// <summary>A title, a text and a picture.</summary>
[JsonObject(MemberSerialization.OptIn)]
public class NewsContent
{
    private static ImageCache? sm_library;

    [JsonProperty("title")] private readonly string? m_title;
    [JsonProperty("body")] private readonly string? m_body;
    [JsonProperty("image")] private readonly string? m_imageURL;
    private Texture? m_image;

    static NewsContent() => AppStatics.OnReset(() => sm_library = null);

    public static ImageCache Library => sm_library ??= new("DailyNews");

    public string? Title => m_title;

    /// <summary>The text, which may contain tags and links.</summary>
    public string? Body => m_body;

    /// <summary>Null until the picture has been downloaded.</summary>
    public Texture? Image => m_image.OrNone();

    public static void FlushImageCache() => Library.Clear();

    /// <param name="onDownloaded">Receives null if there is no picture.</param>
    public void DownloadImage(Action<Texture?>? onDownloaded)
    {
        if (Image is not null || string.IsNullOrEmpty(m_imageURL))
        {
            onDownloaded?.Invoke(Image);
            return;
        }
        // The cached file's name must not contain the address of the game's own service, which changes at each start.
        var service = MORV.Client.ClientConfig.Instance.Get("ServiceURL");
        var name = m_imageURL.StartsWith(service, StringComparison.Ordinal) ? m_imageURL[service.Length..] : m_imageURL;
        Library.GetImage($"{(uint)HashAlgorithms.DJBHash(name)}", m_imageURL, texture =>
        {
            m_image = texture;
            onDownloaded?.Invoke(texture);
        });
    }
}

/// <summary>The full version of an article, with an optional button that opens a link.</summary>
public sealed class NewsFull : NewsContent
{
    /// <summary>The button: its title is the caption, and its body the address.</summary>
    [JsonProperty("button")] private readonly NewsContent? m_link;

    public string? Link => m_link?.Body;

    public string? LinkCaption => m_link?.Title;
}

/// <summary>The preview of an article, for its row in the list.</summary>
public sealed class NewsPreview : NewsContent
{
    [JsonProperty("readMoreButtonText")] private readonly string? m_buttonCaption;

    public string? ButtonCaption => m_buttonCaption;
}
