namespace MORV.Shared;

/// <summary>What the currency bar shows for one screen.</summary>
public sealed class ResourcesState
{
    public enum LeftCornerAppearance { Off, PlayerPanel }

    public enum Navigation { Off, Home }

    public LeftCornerAppearance m_leftCorner;
    public Navigation m_navStyle;

    /// <summary>The SKUs of its counters, from left to right.</summary>
    public List<string> m_displayCurrencies = [];
}
