namespace MORV.Client;

/// <summary>What the login knows of the segments.</summary>
public interface ISegmentationManager : ICoreManager
{
    void Init();
}
