/*
 * Calls a named public method on the components of a node, by reflection. Raise visits the
 * components, MethodOf looks up the fitting method for each one's type, and Call converts the
 * argument and logs what fails. The lookup table is static, so events with the same method name
 * share its results.
 */
using System.Globalization;
using System.Reflection;

namespace Tideward.Engine.Animation;

/// <summary>A call, by name, of a public method on the components beside a machine, at a moment of a clip.</summary>
internal sealed record ClipEvent(float Time, string Method, string? Argument)
{
    /// <summary>
    /// Null is stored as well, so that a type without a fitting method is searched only once.
    /// </summary>
    private static readonly Dictionary<(Type, string, bool), MethodInfo?> Methods = [];

    public void Raise(Node node)
    {
        var wasHeard = false;
        for (int i = 0, count = node.Components.Length; i < count; i++)
        {
            if (node.Components[i] is { IsRemoved: false } component && MethodOf(component.GetType()) is { } method)
            {
                // Set before the call, so that a method that throws still counts as heard.
                wasHeard = true;
                Call(component, method);
            }
        }

        if (!wasHeard)
            Log.Warn($"{node.Name}: no component takes the clip event {Method}.");
    }

    private MethodInfo? MethodOf(Type type)
    {
        var key = (type, Method, Argument is null);
        if (!Methods.TryGetValue(key, out var found))
            Methods[key] = found = Array.Find(type.GetMethods(BindingFlags.Public | BindingFlags.Instance), Fits);

        return found;
    }

    /// <summary>
    /// Parameter types are not compared: among overloads with the right count, the first one found
    /// is taken.
    /// </summary>
    private bool Fits(MethodInfo method) => method.Name == Method && method.GetParameters().Length == (Argument is null ? 0 : 1);

    private void Call(Component component, MethodInfo method)
    {
        try
        {
            object?[] arguments = Argument is null
                ? []
                : [Convert.ChangeType(Argument, method.GetParameters()[0].ParameterType, CultureInfo.InvariantCulture)];
            // The method's own exception arrives unwrapped. Like a failed conversion of the
            // argument it ends in the log, and the next component still gets its call.
            method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, arguments, null);
        }
        catch (Exception failure)
        {
            Log.Exception(failure, component);
        }
    }
}
