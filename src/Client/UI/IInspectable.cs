namespace MORV.Client;

/// <summary>The screen half of a template that has an inspector.</summary>
public interface IInspectable
{
    void ShowGenericInspector();
}
