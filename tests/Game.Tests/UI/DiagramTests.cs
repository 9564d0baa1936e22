/*
 * Gives a chart one ship after another and looks at its values and sizes a number of frames later.
 * A first ship sets the values at once and lets edge and polygon grow from nothing; a later one
 * leaves the size alone and moves the values over. The tests therefore differ mainly in whether
 * GrowIn has run before the next ship is set.
 */
namespace Vimra.Game.Tests;

/// <summary>The chart of a ship's strengths. Its polygon and its edge grow in when it appears.</summary>
public sealed class DiagramTests : PopupTest
{
    static readonly SHIP_DATA weak = new() { Class = 5, rateChartShield = 0.4f };
    static readonly SHIP_DATA strong = new() { Class = 7, rateChartShield = 1 };

    readonly UIDiagram chart;

    public DiagramTests()
    {
        Data.LoadTables();
        chart = Make<UIDiagram>("kit/diagram");
    }

    /// <summary>
    /// The shield is the first corner of the polygon and stands for them all in these tests.
    /// </summary>
    float Shield => chart.m_Polygon.Values[0];
    float SizeOfEdge => chart.m_Edge.Node.LocalScale.X;
    float SizeOfPolygon => chart.m_Polygon.Node.LocalScale.X;

    /// <summary>
    /// Forty frames are enough for both the edge and the polygon to reach full size.
    /// </summary>
    void GrowIn() => Step(40);

    [Fact]
    public void The_edge_grows_in_before_the_polygon()
    {
        chart.SetShipGraph(weak);
        Assert.Equal(0.4f, Shield);
        Assert.Equal(0, SizeOfEdge);
        Step(15);
        // The polygon hasn't begun after 15 frames, but is complete after 40.
        Assert.Equal(0, SizeOfPolygon);
        Step(25);
        Assert.Equal(1, SizeOfEdge);
        Assert.Equal(1, SizeOfPolygon);
    }

    [Fact]
    public void The_class_of_a_ship_is_shown_only_where_it_is_asked_for()
    {
        chart.SetShipGraph(weak, isClass: true);
        Assert.True(chart.m_ObjClass.IsActive);
        // Two different colours on the edge go with the class; without it both are the same again.
        Assert.NotEqual(chart.m_Edge.Color, chart.m_Edge.Below);
        chart.SetShipGraph(strong);
        Assert.False(chart.m_ObjClass.IsActive);
        Assert.Equal(chart.m_Edge.Color, chart.m_Edge.Below);
    }

    [Fact]
    public void A_full_grown_chart_changes_over_to_the_next_ship()
    {
        chart.SetShipGraph(weak);
        GrowIn();
        chart.SetShipGraph(strong);
        Step(10);
        // On the way from 0.4 to 1 the value is about halfway after ten frames.
        Assert.InRange(Shield, 0.6f, 0.8f);
        Assert.Equal(1, SizeOfEdge);
    }

    [Fact]
    public void A_chart_that_is_hidden_while_it_changes_comes_back_with_its_new_values()
    {
        chart.SetShipGraph(weak);
        GrowIn();
        chart.SetShipGraph(strong);
        Step(10);
        chart.SetActive(false);
        // Hiding ends the change at once, without another frame, so the chart can't come back with
        // a value in between.
        Assert.Equal(1, Shield);
    }

    [Fact]
    public void After_a_refresh_the_next_ship_grows_in_anew()
    {
        chart.SetShipGraph(strong);
        GrowIn();
        chart.Refresh();
        chart.SetShipGraph(weak);
        // The value is there at once instead of gliding down from 1, as if no ship had been shown
        // before.
        Assert.Equal(0.4f, Shield);
        Assert.Equal(0, SizeOfEdge);
    }

    [Fact]
    public void Without_a_ship_the_chart_is_empty()
    {
        chart.SetShipGraph(weak);
        chart.SetShipGraph(null);
        Assert.Equal(0, Shield);
    }
}
