using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Platform.DailyNews;

/// <summary>One article: a short form for the list, and the whole of it.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class NewsArticle
{
    [JsonProperty("id")] private readonly string m_id = "";

    /// <summary>Since the Unix epoch.</summary>
    [JsonProperty("publishTime")] private readonly long m_publishTimeMS;

    [JsonProperty("preview")] private readonly NewsPreview? m_preview;
    [JsonProperty("full")] private readonly NewsFull? m_full;

    /// <summary>Major articles may come up by themselves.</summary>
    public enum Rank { Major, Minor }

    public string ID => m_id;

    public DateTime PublishTime { get; private set; }

    public NewsPreview? Preview => m_preview;

    public NewsFull? Full => m_full;

    public Rank Ranking { get; set; }

    /// <summary>Its pictures are fetched at once, so that they are there when a screen wants them.</summary>
    /// <returns>Null: it can't be read, or lacks one of its forms.</returns>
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

    /// <summary>May hold tags and links.</summary>
    public string? Body => m_body;

    /// <summary>Null until it was fetched.</summary>
    public Texture? Image => m_image.OrNone();

    public static void FlushImageCache() => Library.Clear();

    /// <param name="onDownloaded">Gets null where there is no picture.</param>
    public void DownloadImage(Action<Texture?>? onDownloaded)
    {
        if (Image is not null || string.IsNullOrEmpty(m_imageURL))
        {
            onDownloaded?.Invoke(Image);
            return;
        }
        // The game's own service has a new address at each start, and the copy on the device must still be found.
        var service = MORV.Client.ClientConfig.Instance.Get("ServiceURL");
        var name = m_imageURL.StartsWith(service, StringComparison.Ordinal) ? m_imageURL[service.Length..] : m_imageURL;
        Library.GetImage($"{(uint)HashAlgorithms.DJBHash(name)}", m_imageURL, texture =>
        {
            m_image = texture;
            onDownloaded?.Invoke(texture);
        });
    }
}

/// <summary>The whole article, perhaps with a button that leads on.</summary>
public sealed class NewsFull : NewsContent
{
    /// <summary>Its title is the button's caption, and its body the address.</summary>
    [JsonProperty("button")] private readonly NewsContent? m_link;

    public string? Link => m_link?.Body;

    public string? LinkCaption => m_link?.Title;
}

/// <summary>The row in the list.</summary>
public sealed class NewsPreview : NewsContent
{
    [JsonProperty("readMoreButtonText")] private readonly string? m_buttonCaption;

    public string? ButtonCaption => m_buttonCaption;
}
