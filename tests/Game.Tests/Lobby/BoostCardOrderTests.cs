namespace Vimra.Game.Tests;

/// <summary>The orders in which the hangar lists boost cards for a ship.</summary>
public sealed class BoostCardOrderTests : NetTest
{
    // The groups of the ship that the cards are chosen for, and of another one.
    const int Group = 1;
    const int OtherGroup = 2;

    // The cards, by what decides about their places. Those without a grade in their names are of the first one.
    const string Free = "free";
    const string OfGrade3 = "of grade 3";
    const string OfGrade5 = "of grade 5";
    const string ForShip = "for the ship alone";
    const string ForOthers = "for others alone";
    const string Carried = "carried by a ship";

    readonly List<P_BoostCardData> cards = [];

    public BoostCardOrderTests()
    {
        Tables["BoostCardData"] = TableOf(
            "Id=11 Grade=1",
            "Id=15 Grade=5",
            "Id=43 Grade=3",
            $"Id=71 Grade=1 ShipGroupId={Group}",
            $"Id=81 Grade=1 ShipGroupId={OtherGroup}"
        );
        PLAY_DATA.ins.dataBoostCard.Init();
        Add(Carried, 11, ship: "21");
        Add(ForOthers, 81);
        Add(ForShip, 71);
        Add(OfGrade3, 43);
        Add(OfGrade5, 15);
        Add(Free, 11);
    }

    void Add(string card, int kind, string ship = "") =>
        cards.Add(
            new()
            {
                ItemID = card,
                RecordID = $"{kind}",
                ShipRecordID = ship,
            }
        );

    IEnumerable<string> Sorted(BoostCardOrder order) => order.Sort(cards, Group).Select(static it => it.ItemID);

    [Fact]
    public void The_highest_grades_can_come_first() =>
        Assert.Equal([OfGrade5, OfGrade3, Free, ForShip, ForOthers, Carried], Sorted(BoostCardOrder.HighGrade));

    [Fact]
    public void The_lowest_grades_can_come_first() =>
        Assert.Equal([Free, ForShip, ForOthers, Carried, OfGrade3, OfGrade5], Sorted(BoostCardOrder.RowGrade));

    /// <summary>Cards that are alike in this stand in the order of their table.</summary>
    [Fact]
    public void Free_cards_that_the_ship_can_take_can_come_first_whatever_their_grade() =>
        Assert.Equal([Free, OfGrade5, OfGrade3, ForShip, ForOthers, Carried], Sorted(BoostCardOrder.Equip));

    [Theory]
    [InlineData(BoostCardOrder.HighGrade)]
    [InlineData(BoostCardOrder.RowGrade)]
    [InlineData(BoostCardOrder.Equip)]
    public void The_cards_of_a_guide_stand_before_all_others(BoostCardOrder order)
    {
        Add(IPractice.SecondCard, 81);
        Add(IPractice.FirstCard, 81);
        Assert.Equal([IPractice.FirstCard, IPractice.SecondCard], Sorted(order).Take(2));
    }
}
