using System.Globalization;

namespace Platform.Utility;

/// <summary>
/// Downloads pictures, and caches them in memory and in a folder on the device, so that the server is only asked whether they have changed.
/// All caches share one queue, which downloads one picture at a time.
/// </summary>
public sealed class ImageCache
{
    public const string RUNNABLE_NAME = "ImageCache.ProcessQueue";

    private const int MAX_BYTES = 16 << 20;

    /// <summary>Servers send a picture of at most this size if they don't have the requested one.</summary>
    private const int PLACEHOLDER_SIZE = 8;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(ImageCache));
    private static readonly List<ImageData> sm_imageQueue = [];

    private readonly Dictionary<string, Texture> m_localImages = [];
    private readonly string m_folderName;

    static ImageCache() => AppStatics.OnReset(sm_imageQueue.Clear);

    public ImageCache(string folderName)
    {
        m_folderName = folderName;
        DeleteStaleCache();
    }

    public string CacheDirectory => Directory.CreateDirectory(Path.Combine(OS.GetStableFilesDirectory(), m_folderName)).FullName;

    /// <param name="name">The name of the cached file.</param>
    /// <param name="callback">Receives null if there is no picture. Never called after <see cref="Clear"/>.</param>
    public void GetImage(string name, string imagePath, Action<Texture?>? callback)
    {
        sm_imageQueue.Add(new(this, name, imagePath, callback));
        StartQueue();
    }

    public void SetImage(string imagePath, Texture image)
    {
        if (m_localImages.GetValueOrDefault(imagePath) != image)
            RemoveFromCache(imagePath);
        m_localImages[imagePath] = image;
    }

    public void RemoveFromCache(string imagePath)
    {
        if (m_localImages.Remove(imagePath, out var image))
            image.Destroy();
    }

    public void CullUnusedImages(IEnumerable<string> imagePaths)
    {
        foreach (var imagePath in imagePaths)
            RemoveFromCache(imagePath);
    }

    /// <param name="since">Files that haven't been used since then are deleted. If null, a month ago.</param>
    public void DeleteStaleCache(DateTime? since = null)
    {
        since ??= Clock.UtcNow.AddMonths(-1);
        foreach (var file in Directory.GetFiles(CacheDirectory).Where(file => File.GetLastAccessTimeUtc(file) < since))
            SafeFile.Delete(file);
    }

    [PublicAPI]
    public void DeleteCache() => Directory.Delete(CacheDirectory, recursive: true);

    /// <summary>Frees the pictures in memory, and cancels pending requests.</summary>
    public void Clear()
    {
        CullUnusedImages([.. m_localImages.Keys]);
        if (sm_imageQueue.FirstOrDefault()?.Cache == this)
            Runnable.Cancel(RUNNABLE_NAME);
        sm_imageQueue.RemoveAll(queued => queued.Cache == this);
        StartQueue();
    }

    private static void StartQueue()
    {
        if (sm_imageQueue.Count > 0 && Runnable.TrackedCount(RUNNABLE_NAME) == 0)
            Runnable.Run(ProcessQueue(), RUNNABLE_NAME);
    }

    private static IEnumerator ProcessQueue()
    {
        // From the next frame on this routine is tracked, so a callback that requests more pictures doesn't start a second one.
        yield return null;
        while (sm_imageQueue is [var next, ..])
        {
            yield return next.LoadFromCacheOrDownload();
            sm_imageQueue.Remove(next);
            next.CallBack();
        }
    }

    private sealed class ImageData(ImageCache cache, string name, string imagePath, Action<Texture?>? callback)
    {
        private Texture? m_texture;

        public ImageCache Cache => cache;

        private string FilePath => Path.Combine(cache.CacheDirectory, $"{Uri.EscapeDataString(name)}.png");

        /// <summary>Calls back with the picture. An exception in the callback must not stop the other requests.</summary>
        public void CallBack()
        {
            try
            {
                callback?.Invoke(m_texture);
            }
            catch (Exception fault)
            {
                sm_log.Error($"A callback for the picture {name} failed", fault);
            }
        }

        public IEnumerator LoadFromCacheOrDownload()
        {
            if (name.Length == 0 || imagePath.Length == 0 || cache.m_localImages.TryGetValue(imagePath, out m_texture))
                yield break;
            if (Uri.TryCreate(imagePath, UriKind.Absolute, out var address) && address.Scheme is "http" or "https")
                yield return LoadFromWeb();
            m_texture ??= Decode(SafeFile.Read(FilePath) ?? []);
            if (m_texture is not null)
                cache.SetImage(imagePath, m_texture);
        }

        private IEnumerator LoadFromWeb()
        {
            var headers = new Dictionary<string, string>();
            if (File.Exists(FilePath))
                headers["If-Modified-Since"] = File.GetLastWriteTimeUtc(FilePath).ToString("R", CultureInfo.InvariantCulture);
            using var request = WWWManager.RequestContents(imagePath, headers: headers);
            while (!request.IsDone && request.DownloadedBytes <= MAX_BYTES)
                yield return null;
            if (request is { Status: WWWManager.Status.Success, DownloadedBytes: <= MAX_BYTES }
                && (m_texture = Decode(request.Bytes)) is not null)
                SafeFile.Write(FilePath, request.Bytes);
        }

        private Texture? Decode(byte[] bytes)
        {
            var texture = Texture.Decode(bytes);
            if (texture is { Width: <= PLACEHOLDER_SIZE, Height: <= PLACEHOLDER_SIZE })
                texture.Destroy();
            texture.OrNone()?.Name = name;
            return texture.OrNone();
        }
    }
}
