namespace MORV.Client;

/// <summary>The part of the segmentation that the login uses.</summary>
public interface ISegmentationManager : ICoreManager
{
    void Init();
}
