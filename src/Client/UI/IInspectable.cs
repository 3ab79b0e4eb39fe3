namespace MORV.Client;

/// <summary>The screen half of a template that can be looked at closely.</summary>
public interface IInspectable
{
    void ShowGenericInspector();
}
