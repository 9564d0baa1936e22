using System.Reflection;

namespace Vimra.Engine;

// How methods that a file names, such as click="Buy(2)", listen to the signals of its components.
internal sealed partial class TemplateCompiler
{
    readonly List<(int On, MemberInfo Signal, string Call, TemplateElement Where)> calls = [];

    /// <summary>"Pick(2)" calls Pick on the nearest component here or above that has it.</summary>
    void BindListeners()
    {
        foreach (var (on, signal, call, where) in calls)
        {
            int open = call.IndexOf('(');
            string name = open < 0 ? call : call[..open];
            string argument = open < 0 ? "" : call[(open + 1)..].TrimEnd(')').Trim('\'', ' ');
            if (FindMethod(on, name, argument.Length > 0) is not var (target, method))
            {
                // A part without components at its top calls the screen that includes it, and is checked there.
                if (plan.Nodes[0].Components.Count > 0)
                    Issue(where, $"Nobody here or above has a method \"{name}\".");
                continue;
            }
            int sender = argument is "" or "this" ? FindSender(on, method) : -1;
            plan.Listeners.Add(
                new ListenerPlan(on, signal, target, method, argument.Length == 0 ? null : argument, sender)
            );
        }
    }

    /// <summary>The nearest component that has a method, by its index. The sender itself doesn't count.</summary>
    (int Target, MethodInfo Method)? FindMethod(int sender, string name, bool hasArgument)
    {
        for (int node = plan.Components[sender].Node; node >= 0; node = plan.Nodes[node].Parent)
            foreach (int at in plan.Nodes[node].Components)
                if (at != sender && ComponentKind.Of(plan.Components[at].Type).Method(name, hasArgument) is { } method)
                    return (at, method);
        return null;
    }

    /// <summary>The component that the method gets as the sender: the button, or one beside it; -1 if it wants none.</summary>
    int FindSender(int on, MethodInfo method) =>
        method.GetParameters() is [{ ParameterType: var wanted }] && typeof(Component).IsAssignableFrom(wanted)
            ? Find(plan.Nodes[plan.Components[on].Node], wanted)
            : -1;
}
