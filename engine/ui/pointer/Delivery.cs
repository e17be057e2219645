namespace Tideward.Engine.UI;

/// <summary>Finds and calls the components that handle an event.</summary>
internal static class Delivery
{
    /// <summary>The nearest node at or above this one with a running handler that passes the test.</summary>
    public static Node? Find<T>(Node? node, PointerEvent pointer, Func<T, PointerEvent, bool>? test = null) where T : class
    {
        for (; node.IsAlive(); node = node.Parent)
        {
            foreach (var component in node.Components)
            {
                if (component is T handler && component.IsRunning && (test is null || test(handler, pointer)))
                    return node;
            }
        }

        return null;
    }

    /// <summary>Calls every running handler on the node; one that throws does not stop the others.</summary>
    public static void Send<T>(Node? node, PointerEvent pointer, Action<T, PointerEvent> call) where T : class
    {
        for (var i = 0; node.IsAlive() && i < node.Components.Length; i++)
        {
            if (node.Components[i] is not T handler || !node.Components[i].IsRunning)
                continue;
            try
            {
                call(handler, pointer);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, handler);
            }
        }
    }
}
