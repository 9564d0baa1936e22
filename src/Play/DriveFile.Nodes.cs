using System.Globalization;
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Play;

// Finds the things that a run names, and tells whether a finger reaches them.
sealed partial class DriveFile
{
    /// <param name="name">The name, path or component of a node. With a number behind it, such as "tabs#3", the third of that
    /// name.</param>
    static Node? Find(string name)
    {
        int number = 1;
        if (name.Split('#') is [var before, var last] && int.TryParse(last, CultureInfo.InvariantCulture, out number))
            name = before;
        foreach (var scene in Scenes.All.Append(Scenes.Kept).Reverse())
        foreach (var root in scene.Nodes)
            if (Find(root, name, ref number) is { } found)
                return found;
        return null;
    }

    static Node? Find(Node node, string name, ref int number)
    {
        if (!node.IsShown)
            return null;
        bool isMeant = node.Name == name || name.Contains('/') && node.Path.EndsWith(name) || HasComponent(node, name);
        if (isMeant && --number == 0)
            return node;
        foreach (var child in node.Children)
            if (Find(child, name, ref number) is { } found)
                return found;
        return null;
    }

    static bool HasComponent(Node node, string name)
    {
        foreach (var it in node.Components)
            if (it.GetType().Name == name)
                return true;
        return false;
    }

    /// <summary>Whether a press on the middle of a node reaches it, or the thing that it is a part of.</summary>
    static bool IsInFront(Node? node)
    {
        if (node == null || Presses.Find(MiddleOf(node)) is not { } hit)
            return false;
        return IsWithin(hit.Node, node.Parent ?? node) || IsWithin(node, hit.Node);
    }

    static bool IsWithin(Node node, Node outer)
    {
        for (Node? at = node; at is not null; at = at.Parent)
            if (at == outer)
                return true;
        return false;
    }

    static string WhatCovers(string name) =>
        Find(name) is not { } node ? "It has gone."
        : Presses.Find(MiddleOf(node)) is { } hit ? $"{hit.Node.Path} lies in front of it."
        : "Nothing there takes a press.";

    static string? TextOf(string name) => Find(name)?.GetBelow<Text>()?.Value;

    static Vector2 MiddleOf(Node node)
    {
        if (!node.HasRect)
            throw new InvalidOperationException("It does not lie on a canvas.");
        var middle = node.ToWorld(new Vector3(node.Rect.Area.Middle, 0));
        return Canvas.ToScreen(new Vector2(middle.X, middle.Y));
    }

    static Vector2 Pixel(float x, float y) =>
        Canvas.ToScreen(new Vector2(x - Canvas.DesignSize.X / 2, Canvas.DesignSize.Y / 2 - y));
}
