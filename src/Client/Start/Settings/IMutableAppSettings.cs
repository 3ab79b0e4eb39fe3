namespace MORV.Client;

/// <summary>A group of settings that can be changed while the game runs.</summary>
public interface IMutableAppSettings : IAppSettings
{
    new string this[string key] { get; set; }
}
