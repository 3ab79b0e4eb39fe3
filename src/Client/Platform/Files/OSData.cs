namespace Platform.Utility;

/// <summary>Additional data about one type of phone, for platforms that report more than <see cref="OS"/> does.</summary>
public abstract record OSData(OSData.OSType Platform)
{
    public enum OSType { iOS, Android }

    public bool IsValid { get; set; }

    public OSType Platform { get; set; } = Platform;
}
