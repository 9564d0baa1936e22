namespace Vimra.Game.Tests;

public sealed class DiagramTests : PopupTest
{
    [Fact]
    public void A_chart_grows_in_and_then_changes_over_from_ship_to_ship()
    {
        Data.LoadTables();
        var chart = Make<UIDiagram>("kit/diagram");
        SHIP_DATA one = new() { Class = 5, rateChartShield = 0.4f },
            other = new() { Class = 7, rateChartShield = 1 };

        chart.SetShipGraph(one, isClass: true);
        Assert.Equal(0.4f, Shield());
        Assert.Equal(0, EdgeScale());
        Assert.True(chart.m_ObjClass.IsActive);
        Assert.NotEqual(chart.m_Edge.Color, chart.m_Edge.Below);
        Step(15);
        Assert.Equal(0, chart.m_Polygon.Node.LocalScale.X);
        Step(25);
        Assert.Equal(1, EdgeScale());
        Assert.Equal(1, chart.m_Polygon.Node.LocalScale.X);

        chart.SetShipGraph(other);
        Step(10);
        Assert.InRange(Shield(), 0.6f, 0.8f);
        Assert.Equal(1, EdgeScale());
        Assert.False(chart.m_ObjClass.IsActive);
        Assert.Equal(chart.m_Edge.Color, chart.m_Edge.Below);
        chart.SetActive(false);
        Assert.Equal(1, Shield());
        chart.SetActive(true);

        chart.Refresh();
        chart.SetShipGraph(one);
        Assert.Equal(0.4f, Shield());
        Assert.Equal(0, EdgeScale());
        chart.SetShipGraph(null);
        Assert.Equal(0, Shield());

        float Shield() => chart.m_Polygon.Values[0];
        float EdgeScale() => chart.m_Edge.Node.LocalScale.X;
    }
}
