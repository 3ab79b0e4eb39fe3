namespace Platform.Utility;

/// <summary>What one kind of phone tells of itself, for a platform that has more to tell than <see cref="OS"/> asks.</summary>
public abstract record OSData(OSData.OSType Platform)
{
    public enum OSType { iOS, Android }

    public bool IsValid { get; set; }

    public OSType Platform { get; set; } = Platform;
}
